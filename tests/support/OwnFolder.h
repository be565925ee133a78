#pragma once

#include <filesystem>
#include <string>

#include <stdlib.h>

// A folder for one test alone, because others may run at the same time. It is deleted with this
// object.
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
