#include <doctest/doctest.h>

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "monetization/iap/IIAPView.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

struct Shop : Game {
    ScreenProbe screen{world};

    Shop() {
        Get<IIAPView>().Open(IAPViewTab::Packages, CloseAfterBuying::No);
        Run(1);
    }
    void Drag(float from, float to) {
        screen.Press(1, {from, 300});
        for (int i = 1; i <= 10; ++i) {
            Run(0.02f);
            screen.Move(1, {Lerp(from, to, static_cast<float>(i) / 10), 300});
        }
        Run(0.1f);
        screen.Release(1, {to, 300});
        Run(2);
    }
    std::string MarkedTiers() {
        std::string marked;
        const Object& buttons = *Get<IIAPView>().GetGameObject().Find("CommonPanel/TierButtonPlace");
        for (const Object* const each : buttons.Children()) {
            if (each->IsActive() && FindComponent<Panel>(*each)->IsChosen())
                marked += FindComponent<Text>(*each)->GetText();
        }
        return marked;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Shop, "the marked tier goes along with the list, whoever moves it") {
    CHECK(MarkedTiers() == "T1");
    Drag(1200, 100);
    CHECK(MarkedTiers() == "T4");
    Drag(100, 1200);
    CHECK(MarkedTiers() == "T1");
    screen.Click("TierButtonPlace/2");
    Run(1);
    CHECK(MarkedTiers() == "T3");
}
