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

// The program around a world: a window or none, its events, the frames in their time, the picture.
class Program {
public:
    struct Options {
        std::string title;
        int width = 1280, height = 720;
        int notch = 0;               // pixels at the left that count as covered
        bool headless = false;       // no window, no waiting for real time
        std::filesystem::path drive; // steps to run instead of a player's hands, at full speed
        bool keepsTime = false;      // even so: others play along
    };

    explicit Program(const Options& options);
    ~Program();

    World& world() { return *_world; }

    // Runs until the player or the drive file ends it; returns the process's exit status.
    int Run();

    // In a window of its own, for a program that can't begin. Returns when it has been closed.
    static void ShowMessage(const std::string& title, const std::string& text);

private:
    void HandleEvents();
    void Handle(const SDL_Event& event);
    void ShowKeyboard();
    void Paste();
    void Resize();
    Vec2 PointsPerPixel() const; // windows are measured in points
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
    bool _resting = false; // nobody sees or hears the game; it goes on all the same
};

} // namespace engine
