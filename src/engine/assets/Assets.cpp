/*
 * Maps each asset's type and key to its file and, once read, to the shared object. The table is
 * filled from the manifest on construction, so a kind must be registered before that. An asset is
 * read either at once by the caller or by one of two background workers, which take jobs from a
 * queue and post the results back to the main thread. The table belongs to the main thread and has
 * no lock; the mutex covers just the queue and the count of busy workers.
 */
#include "engine/assets/Assets.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"

#include <pugixml.hpp>

#include <algorithm>

namespace engine {

namespace fs = std::filesystem;

// Built on first use, because kinds are registered by static initializers in other files, whose
// order isn't fixed. Workers read it without a lock, so nothing may be registered once they run.
static auto& Kinds() {
    static std::map<std::type_index, AssetKind> kinds;
    return kinds;
}

// The first registration of a type stays; a second one returns false. The result lets a static
// variable's initializer make the call.
bool AssetKind::Register(std::type_index type, AssetKind kind) {
    return Kinds().emplace(type, std::move(kind)).second;
}

Assets::Assets(World& world) : Assets(world, ContentPath("manifest.xml")) {}

Assets::Assets(World& world, const fs::path& manifest) : _world(world) {
    ReadManifest(manifest);
}

Assets::~Assets() {
    // All are told to stop before any is joined, so they wind up side by side. The joining happens
    // when `_workers` is destroyed, which comes first as it is declared last: the mutex and the
    // queue still exist then.
    for (auto& worker : _workers) {
        worker.request_stop();
    }
    _changed.notify_all();
}

// --- Manifest ---

static fs::path FolderOf(const fs::path& manifest, const pugi::xml_node& entry) {
    // "built" takes precedence over "folder", which is relative to the manifest.
    if (const auto built = entry.attribute("built")) return BuiltPath(built.value());
    return manifest.parent_path() / entry.attribute("folder").value();
}

void Assets::ReadManifest(const fs::path& manifest) {
    pugi::xml_document document;
    const auto result = document.load_file(manifest.c_str());
    if (!result) {
        return LogError(manifest.string() + ": " + result.description() + "; no assets are known");
    }
    for (pugi::xml_node entry : document.child("manifest").children("assets")) {
        const std::string name = entry.attribute("kind").value();
        const auto kind =
            std::ranges::find(Kinds(), name, [](const auto& k) { return k.second.name; });
        if (kind == Kinds().end()) {
            LogError(manifest.string() + ": no kind of assets is called \"" + name + "\"");
            continue;
        }
        const fs::path extension = entry.attribute("extension").value();
        std::error_code error;
        // With `error`, a folder that can't be opened yields no files instead of an exception.
        for (const auto& file :
             fs::recursive_directory_iterator(FolderOf(manifest, entry), error)) {
            // The manifest must give the extension with its dot: ".wav" finds door.wav, whose key
            // is "door" unless the kind lists its own.
            if (file.path().extension() == extension) AddFile(kind->first, file.path());
        }
    }
    // An alias is a second key for the same file.
    for (pugi::xml_node alias : document.child("manifest").children("alias")) {
        // Runs after all files are known. An alias may name an earlier alias, but not a later one.
        // Just the file is shared: each key loads an object of its own.
        for (auto& [type, entries] : _entries) {
            if (Kinds().at(type).name != alias.attribute("kind").value()) continue;
            const auto found = entries.find(std::string_view(alias.attribute("of").value()));
            if (found != entries.end())
                entries[alias.attribute("key").value()].file = found->second.file;
        }
    }
}

void Assets::AddFile(std::type_index type, const fs::path& file) {
    const AssetKind& kind = Kinds().at(type);
    std::vector<std::string> keys{file.stem().string()};
    try {
        if (kind.keysIn) keys = kind.keysIn(file);
    } catch (const std::exception& broken) {
        return LogError(file.string() + ": " + broken.what());
    }
    for (std::string& key : keys) {
        // If two folders both hold door.wav, the one found first stays and the other is logged.
        const auto [known, isNew] = _entries[type].try_emplace(std::move(key), Entry{.file = file});
        if (isNew) continue;
        LogError("the " + kind.name + " \"" + known->first + "\" is in " +
                 known->second.file.string() + " and in " + file.string());
    }
}

// Looks up without adding anything. The pointer stays valid, because map nodes don't move and
// entries aren't erased.
Assets::Entry* Assets::Find(std::type_index type, std::string_view key) {
    const auto entries = _entries.find(type);
    if (entries == _entries.end()) return nullptr;
    const auto found = entries->second.find(key);
    return found == entries->second.end() ? nullptr : &found->second;
}

bool Assets::Exists(std::type_index type, std::string_view key) const {
    return const_cast<Assets*>(this)->Find(type, key) != nullptr;
}

std::vector<std::string> Assets::Keys(std::type_index type) const {
    std::vector<std::string> keys;
    const auto entries = _entries.find(type);
    if (entries == _entries.end()) return keys;
    for (const auto& [key, entry] : entries->second) {
        keys.push_back(key);
    }
    return keys;
}

// --- Loading ---

static std::shared_ptr<void> Read(std::type_index type, const std::string& key,
                                  const fs::path& file) {
    // Runs on the workers as well, where an exception that got out would end the program. Failure
    // becomes null.
    try {
        return Kinds().at(type).read(file, key);
    } catch (const std::exception& error) {
        LogError(file.string() + ": " + error.what());
        return nullptr;
    }
}

std::shared_ptr<void> Assets::Get(std::type_index type, std::string_view key) {
    Entry* entry = Find(type, key);
    if (!entry) {
        const auto kind = Kinds().find(type);
        LogError("there is no " +
                 (kind == Kinds().end() ? std::string("asset") : kind->second.name) + " \"" +
                 std::string(key) + "\"");
        return nullptr;
    }
    // A broken file is tried once and logged once. If a worker is still reading this asset, it is
    // read here too, and Finish() then keeps this copy.
    if (!entry->asset && !entry->failed) {
        Keep(type, *entry, Read(type, std::string(key), entry->file));
    }
    return entry->asset;
}

void Assets::Keep(std::type_index type, Entry& entry, std::shared_ptr<void> asset) {
    // `complete` runs before the asset is stored in its entry. Assets must therefore not need each
    // other in a circle: each would find the other unread and start again.
    const auto& complete = Kinds().at(type).complete;
    if (asset && complete) complete(*this, asset.get());
    entry.asset = std::move(asset);
    entry.failed = !entry.asset;
}

void Assets::Load(std::type_index type, std::string_view key, Deliver deliver) {
    Entry* entry = Find(type, key);
    if (!entry || entry->asset || entry->failed) { // nothing to read
        // Even an asset that is at hand is posted, so `deliver` doesn't run inside Load(). Get()
        // is called right here and logs an unknown key.
        _world.Post([asset = Get(type, key), deliver = std::move(deliver)] { deliver(asset); });
        return;
    }
    entry->waiting.push_back(std::move(deliver));
    // The first request queues the job; later ones for the same key just join the list.
    if (entry->waiting.size() > 1) return;
    {
        std::scoped_lock lock(_mutex);
        // The job has its own copies of key and file, so that the worker needn't touch `_entries`.
        _jobs.push_back({type, std::string(key), entry->file, life()});
    }
    if (_workers.empty()) {
        for (int i = 0; i < 2; ++i) {
            _workers.emplace_back([this](std::stop_token stop) { Work(stop); });
        }
    }
    _changed.notify_all();
}

void Assets::Work(std::stop_token stop) {
    std::unique_lock lock(_mutex);
    // On a stop request the wait still returns true while jobs are left, so a worker ends once the
    // queue is empty.
    while (_changed.wait(lock, stop, [this] { return !_jobs.empty(); })) {
        Job job = std::move(_jobs.front());
        _jobs.pop_front();
        // Counted under the same lock that takes the job, so Wait() can't see an empty queue and
        // no busy worker in between. The result is posted before the count goes down again.
        ++_busy;
        lock.unlock();
        auto asset = Read(job.type, job.key, job.file);
        _world.Post([this, job = std::move(job), asset = std::move(asset)] {
            if (job.owner) Finish(job, asset);
        });
        lock.lock();
        --_busy;
        _changed.notify_all();
    }
}

void Assets::Finish(const Job& job, std::shared_ptr<void> asset) {
    Entry& entry = *Find(job.type, job.key);
    if (!entry.asset) Keep(job.type, entry, std::move(asset));
    // The list is emptied first, since a receiver may call Load() for the same key and add to it.
    for (const Deliver& deliver : std::exchange(entry.waiting, {})) {
        try {
            deliver(entry.asset);
        } catch (const std::exception& error) { // the others still get it
            LogError("on receiving " + job.key + ": " + error.what());
        }
    }
}

void Assets::ReleaseUnused() {
    for (auto& [type, entries] : _entries) {
        for (auto& [key, entry] : entries) {
            // A count of 1 means that just this entry holds it. An asset held by another one that
            // is released later in this pass stays until the next call.
            if (entry.asset.use_count() == 1) entry.asset = nullptr;
        }
    }
}

void Assets::Wait() {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return _jobs.empty() && _busy == 0; });
}

} // namespace engine
