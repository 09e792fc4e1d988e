#include <algorithm>
#include <stdexcept>

#include "core/Manager.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "progression/gacha/IGachaManager.h"
#include "progression/lootboxes/ILootboxManager.h"
#include "progression/lootboxes/LootboxInfo.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/content/IDatabaseManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Lootboxes {

class LootboxManager final : public Component, public virtual ILootboxManager, public ICurrencySpender {
    COMPONENT()

    Inject<Storage::IStorageManager> storageManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IMenuRewardView> rewardView;
    Inject<IIAPManager> iapManager;
    Inject<ISpendCurrencyManager> spendCurrencyManager;
    Inject<IGachaManager> gachaManager;

    std::string lastLootboxPack;  // that he had too few gems for

    void OpenLootbox(const std::string& lootboxName, Action<void()> onClose) override {
        const auto& info = databaseManager->GetInfo<LootboxInfo>(lootboxName);
        const auto rewards = gachaManager->GetReward(info.gachaName);
        if (!rewards) return onClose();  // it stays his
        storageManager->ChangeItemCount(lootboxName, -1);
        for (const Reward& reward : rewards->Rewards) storageManager->GiveReward(reward);

        std::vector<ItemViewInfo> views = storageManager->GetUIRewardItems(rewards->Rewards);
        ItemViewInfo opening;
        opening.ItemRewardType = RewardType::LootboxOpen;
        opening.RewardCutscene = info.lootboxOpenCutscene;
        opening.NeedRewardCutscene = opening.CutsceneOnly = true;
        views.push_back(opening);
        rewardView->Open(views, std::move(onClose));
    }

    void BuyLootboxPack(const std::string& id) override {
        lastLootboxPack.clear();
        const auto packs = iapManager->GetInAppsOfType(IAPViewTab::Lootboxes);
        const auto pack = std::ranges::find(packs, id, [](const ManagedIAPInfo* each) { return each->Id(); });
        if (pack == packs.end()) throw std::runtime_error("Lootbox pack with id " + id + " doesn't exist");
        SpendCurrencyContainer price;
        price.Spender = this;
        price.Currency = Currencies::Gems;
        price.Amount = (*pack)->GemPrice();
        price.ID = id;
        if (spendCurrencyManager->TryToSpendCurrency(price)) return GivePack((*pack)->GetRewardList().RewardList);
        lastLootboxPack = id;
    }
    void MoreCurrencyReceived() override { BuyLootboxPack(std::string(lastLootboxPack)); }
    void GivePack(const std::vector<Reward>& rewards) {
        for (const Reward& reward : rewards) storageManager->GiveReward(reward);
        rewardView->Open(storageManager->GetUIRewardItems(rewards), [this] { RaiseEvent<LootboxPackBoughtEvent>({}); });
    }
};

}  // namespace Vontra::Zan::Global::Lootboxes
