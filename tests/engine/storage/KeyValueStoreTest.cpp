/*
 * Writes settings, opens the file again with a new store and checks what is still there: after a
 * normal end, a kill, a broken file, a changed byte and a full disk. Most checks read through a
 * second KeyValueStore, because the first could answer from its own memory. Child processes stand
 * in for a program that dies or has no room left.
 */
#include "engine/storage/KeyValueStore.h"
#include "support/FullDisk.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sys/wait.h>
#include <unistd.h>

using engine::KeyValueStore;

namespace {

class Store : public testing::Test {
protected:
    const OwnFolder folder;
    // Needs folder, so it has to be declared after it. The folder "deeper" does not exist yet; the
    // store has to create it.
    const std::filesystem::path file = folder / "deeper" / "settings.db";
};

} // namespace

TEST_F(Store, KeepsTheLastValueOfEachKey) {
    {
        // The block closes this store, so the values below come from the file.
        KeyValueStore store(file);
        EXPECT_EQ(store.GetInt("runs"), std::nullopt);
        store.SetInt("runs", 1);
        store.SetInt("runs", -7);
        store.SetText("name", "Zoë'); DROP TABLE settings; --");
        store.SetInt("changes kind", 1);
        store.SetText("changes kind", "");
    }
    KeyValueStore store(file);
    EXPECT_EQ(store.GetInt("runs"), -7);
    EXPECT_EQ(store.GetText("runs"), std::nullopt);
    EXPECT_EQ(store.GetText("name"), "Zoë'); DROP TABLE settings; --");
    // An empty text is a value and differs from std::nullopt, which stands for no value of that
    // kind.
    EXPECT_EQ(store.GetText("changes kind"), "");
}

TEST_F(Store, SurvivesAKill) {
    const pid_t child = fork();
    if (child == 0) {
        KeyValueStore store(file);
        for (int i = 1; i <= 50; ++i) {
            store.SetInt("count", i);
        }
        // No destructor runs after this, so every SetInt must have handed its value to the file by
        // itself. The child also ends here and does not go on with the other tests.
        raise(SIGKILL);
    }
    waitpid(child, nullptr, 0);
    EXPECT_EQ(KeyValueStore(file).GetInt("count"), 50);
}

TEST_F(Store, BeginsAnewWhenTheFileIsBroken) {
    LogCapture log;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << std::string(4096, 'x');
    KeyValueStore(file).SetInt("runs", 3);
    EXPECT_EQ(KeyValueStore(file).GetInt("runs"), 3);
    // The broken file is set aside under this name and not deleted.
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".unreadable"));
}

TEST_F(Store, SaysWhenASettingHasChangedByItself) {
    KeyValueStore(file).SetText("language", "Filipino");
    std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(stream), {});
    stream.seekp(std::streamoff(bytes.find("Filipino")));
    // Replaces one letter by another, so that lengths and positions in the file stay right. The
    // flush is needed because the stream stays open while the stores read.
    stream << "P" << std::flush;
    for (const bool hasChanged : {true, false}) {
        const LogCapture log;
        KeyValueStore store(file);
        EXPECT_EQ(store.GetText("language"), "Pilipino");
        EXPECT_EQ(log.Has(file.string()), hasChanged);
        // This write settles the matter: the next opening accepts the file as it is and stays
        // silent.
        store.SetInt("runs", 1);
    }
}

TEST_F(Store, TheNextChangeTakesAlongWhatAFullDiskRefused) {
    {
        const LogCapture log;
        KeyValueStore store(file);
        {
            const FullDisk full;
            // Cannot be written while full exists. The store keeps the value, and the SetText
            // after the block writes both.
            store.SetInt("runs", 8);
        }
        store.SetText("name", "Zoë");
    }
    const LogCapture log;
    EXPECT_EQ(KeyValueStore(file).GetInt("runs"), 8);
    EXPECT_TRUE(log.lines.empty());
}

// This test runs in a process of its own, since FullDisk affects the whole process.
TEST_F(Store, AFullDiskCostsNothingThatIsStored) {
    KeyValueStore(file).SetInt("runs", 7);
    const pid_t child = fork();
    if (child == 0) {
        LogCapture log;
        const FullDisk full;
        KeyValueStore store(file);
        store.SetInt("runs", 8);
        // _exit skips destructors and the test framework's own ending, which belong to the parent.
        // The result travels as the exit code: 0 if the store still answers with 8 and did not
        // take the full disk for a broken file.
        _exit(store.GetInt("runs") == 8 && !std::filesystem::exists(file.string() + ".unreadable")
                  ? 0
                  : 1);
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0);
    EXPECT_EQ(KeyValueStore(file).GetInt("runs"), 7);
}
