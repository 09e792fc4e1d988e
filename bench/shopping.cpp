// An hour of somebody who buys at random in the real shop. It fails if what he owns then isn't what he was granted, to
// the unit:
// bench/run shopping [SEED [SECONDS]]
#include <cstdlib>

#include "bench/Books.h"
#include "engine/math/Random.h"
#include "engine/platform/device/Device.h"
#include "engine/render/Graphics.h"
#include "engine/ui/testing/RandomHands.h"
#include "monetization/iap/IIAPView.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "tests/Game.h"

using namespace Vontra;
using Zan::Global::Ads::VontraAds::IAdsFullScreenView;

namespace {

/// He has left the shop, and nothing that he came to from there asks for his attention.
bool HasLeft(Game& game) {
    return !game.Get<IPanelManager>().IsHaveOpenedPopup() && !game.Get<IAdsFullScreenView>().IsActive() &&
           !game.Get<ILootboxOpenView>().IsActive();
}

}  // namespace

int main(int count, char** arguments) {
    const uint64_t seed = count > 1 ? std::strtoull(arguments[1], nullptr, 10) : 1;
    const double seconds = count > 2 ? std::atof(arguments[2]) : 3600;
    Game game;
    game.world.Get<engine::Graphics>().SetSeen(true);
    game.Get<IGameModeManager>().RunGameMode("Playground");  // parcels are sold to those who have seen a city
    game.Get<ICanvasManager>().OpenSceneView();
    game.RunUntil(60, [&] { return game.Get<ILoadSceneManager>().IsAnyLocationSceneLoaded(); });
    game.Run(5);
    game.world.Get<engine::Device>().isForDevelopers = true;  // nobody else can buy gems
    Books books(game.world);
    engine::Random random(seed);
    engine::RandomHands hands(game.world, seed, {"Exit", "Play"});
    constexpr IAPViewTab Tabs[] = {IAPViewTab::Credits, IAPViewTab::Gems, IAPViewTab::Packages, IAPViewTab::Lootboxes};
    int visits = 0;
    for (const double end = game.world.GetTime().UnscaledNow() + seconds; game.world.GetTime().UnscaledNow() < end;) {
        if (HasLeft(game)) {
            game.Get<IIAPView>().Open(Tabs[random.Range(0, 4)], CloseAfterBuying::No);
            ++visits;
        }
        hands.Frame();
        game.Run(0.01f);
        books.Frame();
    }
    hands.LetGo();
    game.Run(10);
    std::printf("%d visits\n", visits);
    return books.Close() > 0;
}
