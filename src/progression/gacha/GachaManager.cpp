#include "core/Manager.h"
#include "progression/gacha/GachaChance.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Gacha {

class GachaManager final : public Component, public virtual IGachaManager {
    COMPONENT()

    static constexpr const char* BoxGhettoLootBoxGacha = "BoxGacha/BoxGhettoLootBoxGacha";
    static constexpr const char* ExampleLootbox = "ExampleLootbox";

    Inject<IDatabaseManager> databaseManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<Random> random;

    std::optional<GachaRewards> GetReward(const std::string& gachaName) override {
        const auto* const info = databaseManager->FindInfo<GachaInfo>(gachaName);
        if (!info) return {};
        if (gachaName == BoxGhettoLootBoxGacha) analyticsManager->SendEvent(AnalyticsEventType::LootBoxOpen);
        GachaChance chance(*random, *preferenceManager, *mechanicsManager);
        const auto rewards = info->Draw(chance);
        if (!rewards) return {};
        for (const Reward& reward : rewards->Rewards) {
            const bool isBox = reward.RewardName == ExampleLootbox && reward.Count > 0;
            if (isBox) analyticsManager->SendEvent(AnalyticsEventType::LootBoxReceived);
        }
        return rewards;
    }
};

}  // namespace Vontra::Zan::Global::Gacha
