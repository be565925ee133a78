/*
 * Checks tweens and sequences by stepping a world through known times and comparing the object's
 * values with ones worked out by hand. The fixture's count callback tells how often something
 * completed, and it is bound to the object that the tweens move. Where a test needs values that
 * are easy to work out it sets Ease::Linear, as the default curve is not a straight line. The last
 * tests check the easing curves and the keyed Curve directly, without a world.
 */
#include "engine/core/Tween.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace engine;

namespace {

class TweenTest : public testing::Test {
protected:
    World world;
    SceneObject& object = world.AddObject("object");
    int completed = 0;
    Callback<void()> count{&object, [this] { ++completed; }};

    float X() const { return object.localPosition().x; }
};

} // namespace

TEST_F(TweenTest, TakesItsStartValueAtItsFirstStep) {
    MoveTo(object, {10, 0, 0}, 1).SetEase(Ease::Linear).SetDelay(1).OnComplete(count);
    object.SetLocalPosition({4, 0, 0});
    world.Step(0.5f);
    object.SetLocalPosition({6, 0, 0});
    // Time is now 1.5, half a second past the delay. The start is the 6 set during the delay, so
    // halfway to 10 is 8; a start of 4 would have given 7.
    world.Step(1);
    EXPECT_FLOAT_EQ(X(), 8);
    EXPECT_EQ(completed, 0);
    world.Step(1);
    EXPECT_FLOAT_EQ(X(), 10);
    EXPECT_EQ(completed, 1);
}

TEST_F(TweenTest, IsOutQuadUnlessNamed) {
    MoveTo(object, {1, 0, 0}, 1);
    world.Step(0.5f);
    // Out-quad is 1 - (1 - t)², which is 0.75 at t = 0.5, where a linear tween would give 0.5.
    EXPECT_FLOAT_EQ(X(), 0.75f);
}

TEST_F(TweenTest, LoopsBackAndForth) {
    Tween tween = MoveTo(object, {1, 0, 0}, 1).SetEase(Ease::Linear).SetLoops(2, Tween::Loop::Yoyo);
    world.Step(0.75f);
    // The total of 1.25 is a quarter into the way back, so x is 1 - 0.25. The time beyond a turn
    // carries over into the next loop.
    world.Step(0.5f);
    EXPECT_FLOAT_EQ(X(), 0.75f);
    world.Step(1);
    EXPECT_FLOAT_EQ(X(), 0);
    EXPECT_FALSE(tween.isActive());
}

TEST_F(TweenTest, EndsWithItsTargetAndByKill) {
    MoveTo(object, {1, 0, 0}, 1).OnComplete(count);
    KillTweens(object);
    world.Step(2);
    EXPECT_EQ(X(), 0);
    MoveTo(object, {1, 0, 0}, 1).OnComplete(count);
    // With true the tween jumps to its end and reports completion; the plain call above left x at
    // 0 and reported nothing.
    KillTweens(object, true);
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(completed, 1);
    MoveTo(object, {2, 0, 0}, 1).OnComplete(count);
    object.DestroyNow();
    world.Step(2); // the sanitizer would report a tween that still runs
    EXPECT_EQ(completed, 1);
}

TEST_F(TweenTest, OneThatThrowsEndsAlone) {
    const LogCapture log;
    StartTween(object, 1, nullptr, [](float) { throw std::runtime_error("broken"); });
    MoveTo(object, {1, 0, 0}, 1);
    world.Step(0.5f);
    world.Step(0.5f);
    EXPECT_EQ(X(), 1);
    // The second step adds no line, so the tween was dropped at its first error.
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(TweenTest, TurnsBeyondAFullCircle) {
    RotateTo(object, {0, 720, 0}, 2).SetEase(Ease::Linear);
    world.Step(0.25f);
    // An eighth of two full turns is 90 degrees. Taken as an orientation, 720 equals 0, and the
    // object would not turn.
    EXPECT_NEAR(object.localEuler().y, 90, 1e-3);
}

TEST_F(TweenTest, SequencesPlaceTheirPartsOnOneTimeLine) {
    SceneObject& other = world.AddObject("other");
    Sequence sequence;
    // The first move takes 0 to 1 with the scaling beside it from 0 to 0.5, the interval lasts
    // until 2 and the second move until 3. The inserted move has no length and sets its value at
    // 0.5.
    sequence.Append(MoveTo(object, {1, 0, 0}, 1).SetEase(Ease::Linear))
        .Join(ScaleTo(other, Vec3(2), 0.5f).SetEase(Ease::Linear))
        .AppendCallback(count)
        .AppendInterval(1)
        .Append(MoveTo(object, {3, 0, 0}, 1).SetEase(Ease::Linear))
        .Insert(0.5f, MoveTo(other, {5, 0, 0}, 0));
    world.Step(0.25f);
    EXPECT_FLOAT_EQ(X(), 0.25f);
    EXPECT_FLOAT_EQ(other.localScale().x, 1.5f);
    EXPECT_FLOAT_EQ(other.localPosition().x, 0);
    world.Step(1.0f);
    EXPECT_FLOAT_EQ(X(), 1);
    EXPECT_FLOAT_EQ(other.localPosition().x, 5);
    EXPECT_EQ(completed, 1);
    // At 2.5 the second move is halfway from 1, where the first one left x, to 3.
    world.Step(1.25f);
    EXPECT_FLOAT_EQ(X(), 2);
    world.Step(1);
    EXPECT_FLOAT_EQ(X(), 3);
    EXPECT_FALSE(sequence.isActive());
    EXPECT_EQ(completed, 1);
}

TEST_F(TweenTest, ARepeatedSequenceMayMoveOneValueThereAndBack) {
    SceneObject& there = world.AddObject("there and back");
    Sequence sequence;
    sequence.Append(MoveTo(there, Vec3(8), 1).SetEase(Ease::Linear));
    sequence.Append(MoveTo(there, Vec3(0), 1).SetEase(Ease::Linear));
    sequence.SetLoops(-1);
    for (int cycle = 0; cycle < 3; ++cycle) {
        for (const float expected : {4, 8, 4, 0}) {
            world.Step(0.5f);
            EXPECT_FLOAT_EQ(there.localPosition().x, expected) << cycle;
        }
    }
}

TEST_F(TweenTest, ASequenceRepeatsItsCalls) {
    Sequence sequence;
    sequence.Append(MoveTo(object, {1, 0, 0}, 1).SetEase(Ease::Linear)).AppendCallback(count);
    sequence.SetLoops(3);
    for (int i = 0; i < 7; ++i) {
        world.Step(0.5f);
        // At 1.5 seconds the second cycle is half done; x is 0.5 because the repeat starts from 0
        // again, not from the 1 it had reached.
        if (i == 2) {
            EXPECT_FLOAT_EQ(X(), 0.5f);
        }
    }
    EXPECT_EQ(completed, 3);
}

TEST(EaseTest, EveryCurveGoesFromZeroToOne) {
    // The null pointer only carries the type whose names are wanted. Walking the table means that
    // a curve added to it is tested too, and the two values close to 0.5 catch a jump between the
    // halves of a curve.
    for (const auto& [name, value] : NamesOf(static_cast<Ease*>(nullptr)).entries()) {
        const Ease ease = static_cast<Ease>(value);
        EXPECT_NEAR(Evaluate(ease, 0), 0, 1e-3) << name;
        EXPECT_NEAR(Evaluate(ease, 1), 1, 1e-3) << name;
        EXPECT_NEAR(Evaluate(ease, 0.49999f), Evaluate(ease, 0.50001f), 1e-2) << name;
    }
    EXPECT_GT(Evaluate(Ease::OutBack, 0.7f), 1);
    // 0.5 lies in the second arc of the bounce: 7.5625 · (0.5 - 1.5 / 2.75)² + 0.75 = 0.765625.
    EXPECT_FLOAT_EQ(Evaluate(Ease::OutBounce, 0.5f), 0.765625f);
}

TEST(EaseTest, CurvesPassThroughTheirKeys) {
    Curve curve;
    ASSERT_TRUE(ReadField("0 0, 0.5 1.2, 1 1", curve));
    EXPECT_FLOAT_EQ(curve.At(0.5f), 1.2f);
    // Past the last key the curve holds that key's value.
    EXPECT_FLOAT_EQ(curve.At(2), 1);
    EXPECT_FALSE(ReadField("0 0, 0 1", curve)) << "two keys at one time";
    EXPECT_FALSE(ReadField("0 0 1", curve));
}
