/*
 * Ties the fields of birds and bubbles to their keys in the data, and can give a bird the short
 * flight of the tutorial.
 */
#include "data/outside/Stations.h"

#include "data/RecordKeys.h"

template<>
struct Describe<BirdStatus> {
    static constexpr RecordInfo Info{
        .name = "BirdStatus", .idKey = "idInstance", .mayBeAbsent = true};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("userId", r.userId);
        key("roomIdInstance", r.roomIdInstance);
        // From here on several keys differ from their field names, so renaming a field must leave
        // the key alone.
        key("birdId", r.idBird);
        key("birdHappiness", r.happiness);
        key("birdVelocity", r.velocity);
        key("birdStrength", r.strength);
        key("timeStamp", r.timeStamp);
        key("timeStampEnd", r.timeStampEnd);
        key("timeStampLeft", r.timeStampLeft);
    }
};
DEFINE_RECORD(BirdStatus);

template<>
struct Describe<BubbleData> {
    static constexpr RecordInfo Info{.name = "BubbleData", .idKey = "bubbleId"};
    static void Keys(auto& key, auto& r) {
        key("bubbleId", r.id);
        key("bubbleIdInstance", r.idInstance);
        key("isInUse", r.isInUse);
    }
};
DEFINE_RECORD(BubbleData);

void BirdStatus::SetTutorialTime() {
    timeStamp = 0;
    // With the start at 0, an end of 5000 and 5000 ms left describe the same flight.
    timeStampEnd = timeStampLeft = 5000;
}
