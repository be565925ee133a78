// Works out where one can walk in the outside areas, for the build:
//
//     ground_tool OUT MODEL…
//
// writes OUT/MODEL.nav, the ground of the model's object "Ground".
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/navigation/NavGround.h"
#include "engine/render/Model.h"

#include <cstdio>
#include <fstream>
#include <stdexcept>

// The try block spans the whole of main, so the first model that fails ends the run with 1. Files
// written for the models before it stay.
int main(int argc, char** argv) try {
    if (argc < 2) throw std::runtime_error("usage: ground_tool OUT MODEL…");
    const std::filesystem::path out = argv[1];
    std::filesystem::create_directories(out);
    for (int i = 2; i < argc; ++i) {
        const std::string key = argv[i];
        // Each model gets a world of its own, so nothing instantiated for one is still there for
        // the next.
        engine::World world;
        const auto model = world.System<engine::Assets>().Get<engine::Model>(key);
        // A model that isn't found, one without "Ground" and a ground that yields no mesh all end
        // as a null mesh, and so in the same error.
        const auto* ground = model ? model->Instantiate(world).FindBelow("Ground") : nullptr;
        const auto mesh = ground ? engine::NavMesh::Build(engine::GeometryBelow(*ground)) : nullptr;
        if (!mesh) throw std::runtime_error(key + " has no ground to walk on");
        const auto bytes = mesh->Save();
        std::ofstream file(out / (key + ".nav"), std::ios::binary);
        file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
        // A stream doesn't throw by itself. Flushing here also reveals a file that couldn't be
        // opened.
        if (!file.flush()) throw std::runtime_error("cannot write " + key + ".nav");
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "ground_tool: %s\n", error.what());
    return 1;
}
