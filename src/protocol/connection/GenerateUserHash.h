#pragma once

#include "protocol/Message.h"

#include <string>

// Records this login in the cloud's database. The key of the new entry is the hash that the game
// server asks for.
class OutputGenerateUserHashFirebase : public AbstractFirebaseTrama {
public:
    explicit OutputGenerateUserHashFirebase(std::string userIdFirebase)
        : _userIdFirebase(std::move(userIdFirebase)) {}

    std::string_view TramaID() const override { return "FirebaseGenerateHash"; }
    void Send() const override;

private:
    std::string _userIdFirebase;
};

struct UserHash {
    std::string hash;
    // Why the write failed (OPERATION_ERROR) or was cancelled (OPERATION_CANCELED).
    std::string error;
};
using IncomingGenerateUserHashFirebase = Reply<"FirebaseGenerateHash", UserHash>;
