/*
 * Counts ids upward from 1, keeping the last one in the current World, whose users thus share one
 * sequence.
 */
#include "offline/InstanceIdGenerator.h"

#include "engine/core/World.h"

namespace {
struct LastId {
    explicit LastId(engine::World&) {}
    int value = 0;
};
} // namespace

int InstanceIdGenerator::GetInstanceId() {
    return ++engine::World::Current().System<LastId>().value;
}
