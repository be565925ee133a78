/*
 * Checks singleton components, which Instance() finds or creates, and a pool that lends out copies
 * of a template and takes them back. The tests make their World first, since singletons and pooled
 * objects live in it. The counters in Initialize show that an instance is set up once, also when a
 * scene brings a second copy.
 */
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "engine/core/World.h"

#include <gtest/gtest.h>

using engine::Ref;
using engine::SceneObject;
using engine::World;

namespace {

struct Manager : Qelm_Singleton<Manager> {
    void Initialize() override { ++initialized; }
    int initialized = 0;
};

struct SceneManager : Qelm_Singleton<SceneManager> {
    // Gives up surviving a scene change; Manager keeps the default and does survive.
    SceneManager() { _dontDestroyOnLoad = false; }
    void Initialize() override { ++initialized; }
    int initialized = 0;
};

struct Card : engine::Component {
    int value = 0;
};
struct CardPool : Qelm_GenericObjectPool<Card> {
    // Two copies are made in advance, which the first pool test counts in the container.
    CardPool() : Qelm_GenericObjectPool(2) {}
};

} // namespace
ENGINE_COMPONENT(Card);

TEST(Singleton, IsMadeOnFirstUseAndKeptAcrossScenes) {
    World world;
    world.SetSceneBuilder(
        [](World& w, const std::string&) { w.AddObject("second copy").AddComponent<Manager>(); });
    // InstanceIfAny only looks, so there is nothing to find until Instance() is called.
    EXPECT_EQ(Manager::InstanceIfAny(), nullptr);
    Manager& manager = Manager::Instance();
    // Just the start and end of the name are fixed, as the written form of a type may include its
    // namespace.
    EXPECT_TRUE(manager.object().name().starts_with("Instance of "));
    EXPECT_TRUE(manager.object().name().ends_with("Manager"));

    world.LoadScene("again");
    world.Step(0.1f);
    EXPECT_EQ(&Manager::Instance(), &manager);
    EXPECT_EQ(manager.initialized, 1);
    EXPECT_EQ(world.Find("second copy"), nullptr) << "the copy goes with its whole object";
}

TEST(Singleton, OfASceneIsFoundThereAndEndsWithIt) {
    World world;
    world.SetSceneBuilder([](World&, const std::string&) {});
    auto& placed = world.AddObject("host").AddComponent<SceneManager>();
    EXPECT_EQ(&SceneManager::Instance(), &placed);
    EXPECT_EQ(placed.initialized, 1);

    // placed is destroyed with its scene, so the reference must not be used after this. The next
    // Instance() makes a new object with its own count of 1.
    world.LoadScene("next");
    world.Step(0.1f);
    EXPECT_EQ(SceneManager::InstanceIfAny(), nullptr);
    EXPECT_EQ(SceneManager::Instance().initialized, 1);
}

TEST(Pool, GivesTheLongestRestedAndMakesMoreWhenEmpty) {
    World world;
    SceneObject& container = world.AddObject("container");
    Card& original = world.AddObject("card").AddComponent<Card>();
    CardPool& pool = world.AddObject("pool").AddComponent<CardPool>();
    pool.SetTemplate(&original, &container);
    world.Step(0.1f);
    EXPECT_EQ(container.children().size(), 2u);

    Card& first = pool.Get();
    Card& second = pool.Get();
    // The two prepared copies are taken, so a third is made. Copies come inactive, and lending
    // them out does not remove them from the container.
    Card& third = pool.Get();
    EXPECT_FALSE(third.object().isActive());
    EXPECT_EQ(container.children().size(), 3u);

    first.object().SetParent(nullptr);
    second.object().SetActive(true);
    engine::MoveTo(second.object(), {5, 0, 0}, 1);
    // second goes back before first and is therefore lent out first. If its repeated return were
    // queued, the last Get() of this test would hand it out again.
    pool.ReturnToPool(second);
    pool.ReturnToPool(first);
    pool.ReturnToPool(second); // a second time: ignored
    EXPECT_EQ(first.object().parent(), &container);
    // Half of the one-second move would be over by now; a position of 0 shows that it was stopped.
    world.Step(0.5f);
    EXPECT_EQ(second.object().localPosition(), engine::Vec3(0)) << "its tweens end on return";

    EXPECT_EQ(&pool.Get(), &second);
    EXPECT_EQ(&pool.Get(), &first);
    EXPECT_NE(&pool.Get(), &second);
}

TEST(Pool, ForgetsObjectsThatWereDestroyed) {
    World world;
    CardPool& pool = world.AddObject("pool").AddComponent<CardPool>();
    pool.SetTemplate(&world.AddObject("card").AddComponent<Card>());
    Ref<Card> card = &pool.Get();
    pool.ReturnToPool(*card);
    // Destroys the card while it rests in the pool, so Get() has to pass over it and give a live
    // copy, named like the template.
    card->object().DestroyNow();
    EXPECT_TRUE(pool.Get().object().name() == "card");
}
