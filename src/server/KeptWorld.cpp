/*
 * Opens the world's file, repairs it in steps and turns the result into a StorageState. The
 * constructor already reads the file, and keeps the result or the fault as news for the first
 * Open. Read tries the file as it is, then mended, then a new one; _mended remembers how far it
 * has gone and becomes the result.
 */
#include "server/KeptWorld.h"

#include "engine/core/Log.h"
#include "engine/storage/SetAside.h"

#include <limits>
#include <utility>

namespace fs = std::filesystem;
using services::StorageState;
using Fault = WorldStore::Fault;

static StorageState Explain(const Fault& fault) {
    engine::LogError(fault.what());
    return fault.reason == Fault::Full ? StorageState::Full : StorageState::Locked;
}

// _file and _copy are initialised before _world, and must stay declared in that order, because
// _world takes the settings by move.
KeptWorld::KeptWorld(WorldServer::Settings settings, std::int64_t now)
    : _file(settings.file), _copy(settings.file.string() + ".copy"),
      _world(std::make_shared<WorldServer>(std::move(settings))) {
    try {
        _news = Read(now);
    } catch (const Fault& fault) {
        if (fault.reason == Fault::InUse || fault.reason == Fault::Newer) throw;
        _news = Explain(fault);
    }
}

KeptWorld::~KeptWorld() {
    if (_world->isOpen()) _world->store().KeepCopy();
}

StorageState KeptWorld::Open(std::int64_t now) {
    if (_news) return *std::exchange(_news, std::nullopt);
    if (_world->isOpen()) return StorageState::Kept;
    const auto fault = _world->TakeFault();
    if (fault && fault->reason != Fault::Damaged) return Explain(*fault);
    try {
        return Read(now);
    } catch (const Fault& again) {
        return Explain(again);
    }
}

// How many records are damaged; the largest number if the file is too damaged to open.
static std::size_t DamageTo(const fs::path& file) {
    try {
        return WorldStore(file).damaged().size();
    } catch (const Fault& fault) {
        if (fault.reason != Fault::Damaged) throw;
        engine::LogError(fault.what());
        return std::numeric_limits<std::size_t>::max();
    }
}

StorageState KeptWorld::Read(std::int64_t now) {
    std::error_code ignored;
    // Looked up before DamageTo, whose WorldStore would already have put the copy in the file's
    // place.
    const bool isGone = !fs::exists(_file, ignored) && fs::exists(_copy, ignored);
    if (isGone) _mended = StorageState::Mended; // WorldStore will bring the copy back
    if (DamageTo(_file) > 0) Mend();
    // At most three rounds: damage moves _mended from Kept to Mended, and a mended file that still
    // can't be opened moves it to Lost. After that the fault goes to the caller.
    while (!_world->isOpen()) {
        try {
            _world->Open(now);
            if (_mended != StorageState::Kept || _world->store().damaged().empty()) break;
            _world->Close(); // a record can't be read, though its checksum is right
            Mend();
        } catch (const Fault& fault) {
            if (fault.reason != Fault::Damaged || _mended == StorageState::Lost) throw;
            engine::LogError(fault.what());
            _mended == StorageState::Kept ? Mend() : BeginAnew();
        }
    }
    if (!_world->store().damaged().empty()) {
        _mended = StorageState::Mended;
        _world->Renew();
    }
    _world->store().KeepCopy();
    // Back to Kept, so that a later Read doesn't report this repair again.
    return std::exchange(_mended, StorageState::Kept);
}

// Puts the damaged file aside and goes on with its copy. Without a copy, or if the copy has even
// more damage, goes on with the file as it is.
void KeptWorld::Mend() {
    const fs::path draft = _file.string() + ".new";
    try {
        // Equal damage favours the copy. With 0 damaged records in the copy and 3 in the file the
        // copy is taken, with 5 and 3 the file.
        const bool isCopyBetter = fs::exists(_copy) && DamageTo(_copy) <= DamageTo(_file);
        // The draft is written first, so a full disk throws before _file is touched.
        fs::copy_file(isCopyBetter ? _copy : _file, draft, fs::copy_options::overwrite_existing);
        if (!engine::SetAside(_file))
            throw Fault(Fault::Locked, _file.string() + " is damaged, and stays");
        fs::rename(draft, _file);
    } catch (const fs::filesystem_error& error) {
        std::error_code ignored;
        fs::remove(draft, ignored);
        throw Fault(error.code() == std::errc::no_space_on_device ? Fault::Full : Fault::Locked,
                    error.what());
    }
    _mended = StorageState::Mended;
}

void KeptWorld::BeginAnew() {
    std::error_code error;
    if (!engine::SetAside(_file) || !fs::remove(_file, error)) {
        throw Fault(Fault::Locked, _file.string() + " is damaged, and stays");
    }
    _mended = StorageState::Lost;
}
