#pragma once

#include <filesystem>
#include <string>

#include <stdlib.h>

// A folder for one test alone, gone with it: others may run at the same time.
class OwnFolder : public std::filesystem::path {
public:
    OwnFolder() : path(Make()) {}
    ~OwnFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(*this, ignored);
    }
    OwnFolder(const OwnFolder&) = delete;
    OwnFolder& operator=(const OwnFolder&) = delete;

private:
    static std::string Make() {
        std::string name = (std::filesystem::temp_directory_path() / "test.XXXXXX").string();
        return mkdtemp(name.data());
    }
};
