#pragma once

#include "engine/core/Math.h"

#include <filesystem>
#include <memory>
#include <string>

union SDL_Event;

namespace engine {

class Device;
class Drive;
class RenderTarget;
class World;

// Runs a world: hands it the window's events, steps its frames in time and shows the picture.
class Program {
public:
    struct Options {
        std::string title;
        int width = 1280, height = 720;
        int notch = 0;               // pixels at the left edge that a notch covers
        bool headless = false;       // no window, no waiting for real time
        std::filesystem::path drive; // a script (see Drive) that plays the game, at full speed
        bool keepsTime = false;      // runs in real time despite the two above, for online play
    };

    explicit Program(const Options& options);
    ~Program();

    World& world() { return *_world; }

    // Runs until the player or the drive file ends it; returns the process's exit status.
    int Run();

    // Opens a message box, for a program that can't begin. Returns when it has been closed.
    static void ShowMessage(const std::string& title, const std::string& text);

private:
    void HandleEvents();
    void Handle(const SDL_Event& event);
    void ShowKeyboard();
    void Paste();
    void Resize();
    Vec2 PointsPerPixel() const; // SDL measures windows in points, not in pixels
    void Rest(bool resting);
    void CallOffTouches();
    void Draw();

    Options _options;
    std::unique_ptr<Device> _device;
    std::unique_ptr<World> _world;
    std::unique_ptr<RenderTarget> _target;
    std::unique_ptr<Drive> _drive;
    bool _ended = false;
    bool _wantsKeyboard = false;
    bool _resting = false; // nothing is drawn or heard, but the game goes on
};

} // namespace engine
