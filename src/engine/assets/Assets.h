#pragma once

#include "engine/core/Callback.h"

#include <condition_variable>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <typeindex>
#include <vector>

namespace engine {

class Assets;
class World;

// How one class of assets is read. `read` runs on background threads too, so it may touch only its
// arguments. It and `keysIn` throw std::exception when the file is broken.
struct AssetKind {
    std::string name; // the kind's name in content/manifest.xml

    std::function<std::shared_ptr<void>(const std::filesystem::path& file, const std::string& key)>
        read;

    // Lists the keys in a file that holds many assets. Without this function a file holds one
    // asset, whose key is the file's stem.
    std::function<std::vector<std::string>(const std::filesystem::path& file)> keysIn;

    // Fetches the other assets that this one needs, on the main thread, before anyone gets it.
    std::function<void(Assets& assets, void* asset)> complete;

    static bool Register(std::type_index type, AssetKind kind);
};

// Loads models, sprites, materials, sounds ... by key. content/manifest.xml says where the files of
// each kind are. What has been loaded is shared, and stays until `ReleaseUnused`.
//
// Reach it by `world.System<Assets>()`.
class Assets : public Trackable {
public:
    explicit Assets(World& world);
    Assets(World& world, const std::filesystem::path& manifest);
    ~Assets();

    template<class T>
    bool Exists(std::string_view key) const {
        return Exists(typeid(T), key);
    }
    template<class T>
    std::vector<std::string> Keys() const {
        return Keys(typeid(T));
    }

    // Returns the asset, which is read at once if need be. If it doesn't exist or is broken,
    // returns null, with one line in the log.
    template<class T>
    std::shared_ptr<T> Get(std::string_view key) {
        return std::static_pointer_cast<T>(Get(typeid(T), key));
    }

    // Reads the asset in the background, and delivers it on the main thread in a later frame.
    // Delivers null if the asset doesn't exist or is broken.
    template<class T>
    void Load(std::string_view key, Callback<void(std::shared_ptr<T>)> deliver) {
        Load(typeid(T), key, [deliver](const std::shared_ptr<void>& asset) {
            deliver(std::static_pointer_cast<T>(asset));
        });
    }

    // Forgets the assets that nobody holds; they are read again when somebody asks.
    void ReleaseUnused();

    // Waits until everything that was asked for has been read; it is delivered in the next frame.
    void Wait();

private:
    using Deliver = std::function<void(const std::shared_ptr<void>&)>;
    struct Entry {
        std::filesystem::path file;
        std::shared_ptr<void> asset;
        bool failed = false;
        std::vector<Deliver> waiting; // not empty while the asset is being read
    };
    struct Job {
        std::type_index type;
        std::string key;
        std::filesystem::path file;
        Life owner; // made and tested on the main thread only
    };
    using Entries = std::map<std::string, Entry, std::less<>>;

    void ReadManifest(const std::filesystem::path& manifest);
    void AddFile(std::type_index type, const std::filesystem::path& file);
    Entry* Find(std::type_index type, std::string_view key);
    bool Exists(std::type_index type, std::string_view key) const;
    std::vector<std::string> Keys(std::type_index type) const;
    std::shared_ptr<void> Get(std::type_index type, std::string_view key);
    void Load(std::type_index type, std::string_view key, Deliver deliver);
    void Finish(const Job& job, std::shared_ptr<void> asset);
    void Keep(std::type_index type, Entry& entry, std::shared_ptr<void> asset);
    void Work(std::stop_token stop);

    World& _world;
    std::map<std::type_index, Entries> _entries;

    std::mutex _mutex; // guards `_jobs` and `_busy`
    std::deque<Job> _jobs;
    int _busy = 0;
    std::condition_variable_any _changed;
    std::vector<std::jthread> _workers;
};

} // namespace engine

// Registers how a class is loaded, in its .cpp: ENGINE_ASSET(Sound, "sound", ReadSound);
#define ENGINE_ASSET(Class, ...)                                                                   \
    [[maybe_unused]] static const bool assetRegistered##Class =                                    \
        engine::AssetKind::Register(typeid(Class), engine::AssetKind{__VA_ARGS__})
