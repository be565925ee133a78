/*
 * Measures a scrolling list of 10,000 cards. BenchList supplies the numbers 0 to 9,999 as its
 * items and finds its cards in a BenchCardPool on the same object; each BenchCard writes its
 * number on its label. The benchmark builds this from scene text, then feeds it one pull after
 * another until the last item is shown, timing the world's steps and the first drawings
 * separately.
 */
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "bench/Bench.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Device.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Label.h"

#include <algorithm>
#include <numeric>

using namespace engine;

// A card that shows its number. The base class is called first with the item and the callback;
// isAtEnd later reads the item back through itemData.
class BenchCard : public Qelm_UI_AbstractCardController<int> {
public:
    void SetUpCard(const int& item, CardCallback callback) override {
        Qelm_UI_AbstractCardController::SetUpCard(item, std::move(callback));
        object().GetComponentBelow<Label>()->SetText("Item " + std::to_string(item));
    }
};
ENGINE_COMPONENT(BenchCard);

struct BenchCardPool : Qelm_GenericObjectPool<BenchCard> {};
ENGINE_COMPONENT(BenchCardPool);

class BenchList : public Qelm_UI_AbstractUIElementWithScroll<BenchCard> {
public:
    static constexpr int Amount = 10'000;

    UI_ElementType elementType() const override { return UI_ElementType::NONE; }
    // The items equal their indices, so the end is reached when the card at the highest index
    // holds 9,999.
    bool isAtEnd() const {
        return GetCardByIndex(GetAmountElements() - 1)->itemData() == Amount - 1;
    }

protected:
    void OnStarted() override { ShowObjects(); }
    std::vector<int> GetListElements() override {
        std::vector<int> items(Amount);
        std::iota(items.begin(), items.end(), 0);
        return items;
    }
    Pool& cardPool() override { return *GetComponent<BenchCardPool>(); }
};
ENGINE_COMPONENT(BenchList);

// Scrolls through 10,000 items as fast as fingers can. Drawing takes equally long in each frame, so
// it is measured for the first frames only.
BENCH(lists) {
    constexpr std::size_t DrawnFrames = 300;
    Device device({.title = "bench", .window = false});
    World world;
    RenderTarget target(1280, 720);
    // The types registered with ENGINE_COMPONENT above are named here as tags. The pool and the
    // list must sit on the same object, because cardPool looks for its neighbour. The template
    // card is inactive, so it isn't shown itself.
    auto& list = *InstantiateText(world, R"(<object><Canvas/>
        <BenchList container="_viewPort"/><BenchCardPool template="card" container="rest"/>
        <include file="templates/ScrollRow.xml"><RectTransform anchor="stretch"/></include>
        <object name="rest" active="false"/>
        <object name="card" active="false"><RectTransform size="170 216"/><Shape style="card"/><Button/><BenchCard/>
            <object><RectTransform anchor="top" size="120 120"/><Picture sprite="Icon_Home"/></object>
            <object><RectTransform anchor="stretch"/><Label/></object></object>
        </object>)")
                      .GetComponent<BenchList>();

    auto& input = world.System<Input>();
    std::vector<double> steps, drawings;
    const auto frame = [&](Touch::Phase phase, float x) {
        input.FeedTouch(0, phase, {x, 360});
        // Times are turned into milliseconds here already, so the reports below don't multiply
        // again.
        steps.push_back(1e3 * bench::SecondsOf([&] { world.Step(1 / 30.0f); }));
        if (drawings.size() >= DrawnFrames) return;
        drawings.push_back(1e3 * bench::SecondsOf([&] {
                               world.System<Screen>().Draw(target);
                               // Reading the picture back is part of the measured time, so the
                               // drawing has to be complete by then.
                               target.Read();
                           }));
    };
    // A pull is 9 frames: the touch at 1200, seven moves from 1000 to 100, and the release. The
    // end is asked for only after a whole pull, when the list has started and has cards.
    do {
        frame(Touch::Phase::Began, 1200);
        for (float x = 1000; x >= 100; x -= 150) {
            frame(Touch::Phase::Moved, x);
        }
        frame(Touch::Phase::Ended, 100);
    } while (!list.isAtEnd());

    std::ranges::sort(steps);
    std::ranges::sort(drawings);
    bench::Report("frames", static_cast<double>(steps.size()));
    bench::Report("step_ms", steps[steps.size() / 2]);
    bench::Report("longest_step_ms", steps.back());
    bench::Report("draw_ms", drawings[drawings.size() / 2]);
}
