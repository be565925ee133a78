/*
 * Ties a world to SDL. Each turn of the main loop passes the pending events to the world's input,
 * brings the on-screen keyboard in line with the field being typed in, lets the drive script act,
 * and then steps the world. Drawing isn't called from the loop but hangs on the world's Drawing
 * event; the picture goes into a render target that follows the window's size. Positions reach the
 * world in pixels with y up, while SDL gives points or fractions with y down, so each event is
 * converted on its way in.
 */
#include "engine/app/Program.h"

#include "engine/app/Drive.h"
#include "engine/audio/Audio.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Device.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/ui/Interface.h"
#include "engine/ui/TextEntry.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <thread>

namespace engine {

// The last call, to Resize(), makes `_target`, which is null until then, and gives the screen its
// first size.
Program::Program(const Options& options)
    : _options(options),
      _device(std::make_unique<Device>(Device::Options{.title = options.title,
                                                       .width = options.width,
                                                       .height = options.height,
                                                       .window = !options.headless})),
      _world(std::make_unique<World>()) {
    _world->Drawing += {&_world->System<Screen>(), [this] { Draw(); }};
    if (!options.drive.empty()) _drive = std::make_unique<Drive>(*_world, options.drive);
    Resize();
}

// Defined here because the header only declares the classes that the unique_ptrs hold. Members go
// in reverse order: the drive before the world that it refers to, and the device last.
Program::~Program() = default;

int Program::Run() {
    using Clock = std::chrono::steady_clock;
    const Screen& screen = _world->System<Screen>();
    auto last = Clock::now();
    // A hurried run doesn't sleep and steps by the nominal frame time, 1/60 s at a rate of 60,
    // however long the frame really took.
    const bool isHurried = (_drive || _options.headless) && !_options.keepsTime;
    while (!_ended && !_world->hasQuit()) {
        // Worked out anew in each turn, so a changed frame rate counts at once. It must be above
        // zero.
        const std::chrono::duration<double> frame(1.0 / screen.frameRate());
        // Sleeps before reading the input, not after: the frame then sees the latest touches.
        if (!isHurried) std::this_thread::sleep_until(last + frame);
        HandleEvents();
        ShowKeyboard();
        // Comes after the events and before the world's step, so the frame sees what the script
        // has just fed. The script's end skips that last step.
        if (_drive && !_drive->Step()) return _drive->hasFailed() ? 1 : 0;
        if (isHurried) {
            _world->Step(static_cast<float>(frame.count()));
            continue;
        }
        const auto now = Clock::now();
        // After a pause (a debugger, a sleeping phone) the game goes on where it was, but its date
        // catches up.
        const std::chrono::duration<float> passed = now - last;
        last = now;
        // After a pause of 3 s the world moves on by 0.25 s, and its date is set to 0.25 s before
        // the present, where this step begins.
        const float step = std::min(passed.count(), 0.25f);
        _world->SetUtcNow(World::MachineUtc() - step);
        _world->Step(step);
    }
    return 0;
}

void Program::ShowMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

// Without a window the size comes from the options. With one, SDL's drawable size counts, which is
// in pixels and may exceed the size asked for on a dense display.
void Program::Resize() {
    int width = _options.width, height = _options.height;
    if (!_options.headless) SDL_GL_GetDrawableSize(_device->window(), &width, &height);
    // Other methods divide by this size, so it must not become 0.
    width = std::max(width, 1);
    height = std::max(height, 1);
    _target = std::make_unique<RenderTarget>(width, height);
    const Vec2 size(width, height);
    // The second argument is the area beside the notch: with 1280 x 720 and a notch of 40 it runs
    // from (40, 0) to (1280, 720).
    _world->System<Screen>().SetSize(size, {{_options.notch, 0}, size});
}

// A window 1280 points wide with 2560 pixels gives 0.5. Multiply pixels by this to get points, and
// divide points by it to get pixels.
Vec2 Program::PointsPerPixel() const {
    int width = 1, height = 1;
    SDL_GetWindowSize(_device->window(), &width, &height);
    return Vec2(width, height) / _world->System<Screen>().size();
}

void Program::Rest(bool resting) {
    // Several events can report the same change, such as hiding and minimizing; the audio hears of
    // it once.
    if (resting == _resting) return;
    _resting = resting;
    _world->System<Audio>().SetPaused(resting);
}

void Program::CallOffTouches() {
    Input& input = _world->System<Input>();
    for (const Touch& touch : input.touches()) {
        // No new position is known, so each touch is cancelled where it was last.
        input.FeedTouch(touch.id, Touch::Phase::Cancelled, touch.position);
    }
}

void Program::Draw() {
    if (_resting) return;
    if (_options.headless && !(_drive && _drive->wantsPicture())) return; // nobody would see it
    _world->System<Screen>().Draw(*_target);
    // Showing and saving both use the target after this call, so it has to stay ahead of them.
    _target->Resolve();
    if (!_options.headless) _device->Show(*_target);
    if (_drive) _drive->Drawn(*_target);
}

// --- Events ---

void Program::HandleEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        Handle(event);
    }
}

// Shows the device's keyboard as long as a field expects text. When the player hides the keyboard,
// the typing ends.
void Program::ShowKeyboard() {
    const bool isShown = SDL_IsTextInputActive();
    TextEntry* field = _world->System<Interface>().typing();
    // The keyboard was wanted in the last frame but is gone, so the player has closed it. This
    // must precede the reading of textPlace(), or the keyboard could be opened again for a field
    // that has just ended.
    if (_wantsKeyboard && !isShown && field) field->EndTyping(KeyboardStatus::Canceled);
    const auto& place = _world->System<Input>().textPlace();
    _wantsKeyboard = place.has_value();
    // Goes on only when the wish and the state differ; the rectangle is therefore set once, on
    // opening.
    if (_wantsKeyboard == isShown) return;
    if (!place) return SDL_StopTextInput();
    const Vec2 scale = PointsPerPixel(), size = place->Size() * scale;
    // SDL counts from the top. On a screen 720 pixels high, a field whose upper edge is at 200
    // starts 520 pixels down, or 260 points at a scale of 0.5.
    const float top = _world->System<Screen>().size().y - place->max.y;
    const SDL_Rect rect{int(place->min.x * scale.x), int(top * scale.y), int(size.x), int(size.y)};
    SDL_SetTextInputRect(&rect);
    SDL_StartTextInput();
}

void Program::Paste() {
    char* text = SDL_GetClipboardText();
    if (text) _world->System<Input>().FeedText(text);
    // SDL hands out a copy that the caller must free; freeing null does nothing.
    SDL_free(text);
}

using KeyCode = std::pair<SDL_Keycode, Key>;
// Keys that aren't listed here don't arrive as keys; letters come as SDL_TEXTINPUT.
static const KeyCode Keys[] = {
    {SDLK_ESCAPE, Key::Back},    {SDLK_AC_BACK, Key::Back},        {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
    {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},         {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},      {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},
    {SDLK_TAB, Key::Tab},
};

void Program::Handle(const SDL_Event& event) {
    Input& input = _world->System<Input>();
    const Vec2 size = _world->System<Screen>().size();
    const auto place = [&](float x, float y) { // x, y: fractions of the window, y down
        return Vec2(x * size.x, (1 - y) * size.y);
    };

    switch (event.type) {
    case SDL_QUIT:
        // Run() tests this at the top of its loop, so the current turn is still completed.
        _ended = true;
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Resize();
        if (event.window.event == SDL_WINDOWEVENT_HIDDEN ||
            event.window.event == SDL_WINDOWEVENT_MINIMIZED)
            Rest(true);
        if (event.window.event == SDL_WINDOWEVENT_SHOWN ||
            event.window.event == SDL_WINDOWEVENT_RESTORED)
            Rest(false);
        // Ends the touches: without the focus, the window isn't told when a button is released.
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) CallOffTouches();
        break;
    case SDL_APP_DIDENTERBACKGROUND:
        Rest(true);
        break;
    case SDL_APP_WILLENTERFOREGROUND:
        Rest(false);
        break;
    case SDL_MOUSEMOTION: {
        // Fingers, and the mouse with its button held, don't hover: they come as touches.
        if (event.motion.which == SDL_TOUCH_MOUSEID || event.motion.state & SDL_BUTTON_LMASK) break;
        // The mouse comes in points. At 0.5 points per pixel, x = 320 is pixel 640, which is 0.25
        // of a width of 2560.
        const Vec2 part = Vec2(event.motion.x, event.motion.y) / PointsPerPixel() / size;
        input.FeedHover(place(part.x, part.y));
        break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
        const auto phase = event.type == SDL_FINGERDOWN     ? Touch::Phase::Began
                           : event.type == SDL_FINGERMOTION ? Touch::Phase::Moved
                                                            : Touch::Phase::Ended;
        input.FeedTouch(static_cast<int>(event.tfinger.fingerId), phase,
                        place(event.tfinger.x, event.tfinger.y));
        break;
    }
    case SDL_MOUSEWHEEL:
        input.FeedWheel(event.wheel.preciseY);
        break;
    case SDL_TEXTINPUT:
        input.FeedText(event.text.text);
        break;
    case SDL_KEYDOWN: {
        const SDL_Keysym& pressed = event.key.keysym;
        if (pressed.mod & (KMOD_CTRL | KMOD_GUI)) {
            SDL_FlushEvent(SDL_TEXTINPUT); // some keyboard layouts type a letter in spite of Ctrl
            const bool isLatin = pressed.sym < 0x80;
            // The letter decides on Latin layouts, wherever it lies. Elsewhere, as on a Cyrillic
            // layout, no key yields "v", so the key in V's position counts.
            if (pressed.sym == SDLK_v || (!isLatin && pressed.scancode == SDL_SCANCODE_V)) Paste();
        }
        for (const auto& [code, key] : Keys) {
            const bool isHeld = key == Key::Back && event.key.repeat; // a held Back acts only once
            if (pressed.sym == code && !isHeld) input.FeedKey(key);
        }
        break;
    }
    }
}

} // namespace engine
