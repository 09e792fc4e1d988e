#include "core/ScriptCommands.h"
#include "quests/rewardui/IGameRewardView.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/storage/IStorageManager.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::Rewards {

/// Lets scripts pay him, in the menu or over the game: `reward Currency/Money 250 Weapon/Pistol/Pistol1 1`.
class RewardCommand final : public ScriptCommands {
    COMPONENT()

    Inject<IStorageManager> storageManager;
    Inject<IMenuRewardView> menuRewardView;
    Inject<ICanvasManager> canvasManager;
    InjectMission<IGameRewardView> gameRewardView;

    void PostResolved() override {
        Add("reward", [this](ScriptWords& words) {
            std::vector<Reward> rewards;
            while (words.Any()) {
                const std::string name = words.Text();
                rewards.push_back({name, static_cast<int>(words.Number())});
            }
            for (const Reward& each : rewards) storageManager->GiveReward(each);
            const auto items = storageManager->GetUIRewardItems(rewards);
            const bool isInGame = gameRewardView && !canvasManager->IsInGlobalView();
            isInGame ? gameRewardView->Open(items, {}) : menuRewardView->Open(items, {});
        });
    }
};

}  // namespace Vontra::Zan::Global::Rewards
