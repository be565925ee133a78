#pragma once

#include "engine/core/World.h"
#include "services/store/PhoneStore.h"

// Notes what is bought and confirmed. Tests raise Paid themselves, as often as they like.
struct ScriptedStore : services::PhoneStore {
    std::vector<std::string> bought, confirmed;

    void Start(std::vector<Product>, services::Completion<services::Done> done) override {
        engine::World::Current().Post([=] { done({}); });
    }
    const Listed* Find(const std::string& key) const override {
        static const Listed listed;
        return key == "SOLD_OUT" ? nullptr : &listed;
    }
    void Buy(const std::string& key) override { bought.push_back(key); }
    void Confirm(const std::string& purchaseId) override { confirmed.push_back(purchaseId); }
};
