#pragma once

#include "core/container/Inject.h"
#include "market/discounts/IDiscountView.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "monetization/weaponoffer/IWeaponTestOfferPanelView.h"
#include "player/exp/IExpManager.h"
#include "progression/gacha/IGachaManager.h"
#include "quests/questmanager/QuestRewards.h"
#include "quests/rewardui/IGameRewardUIController.h"
#include "quests/rewardui/IGameRewardView.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/storage/IStorageManager.h"
#include "ui/hud/IGameMessages.h"
#include "ui/popupqueue/IPopupQueueManager.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::QuestManager {

class StoryQuest;
struct WeaponOfferContainer;

/// Gives the player what a quest has earned him, and shows it: neighbours of the quest manager, and what it does with
/// them.
class QuestPay {
public:
    enum class Show { Windows, Nothing };

    /// What comes back shows it later, if nothing has shown it.
    Action<void()> GiveReward(StoryQuest& quest, Show show) const;
    void GiveItems(const std::vector<Reward>& rewards, Show show = Show::Windows) const;

    /// The quest's weapon is cheaper while it runs, unless he has it.
    void ToggleWeaponOffer(const WeaponOfferContainer& offer, bool isOn) const;
    /// Who has lost with it finds it cheaper in the menu.
    void OfferWeaponInMenu(const WeaponOfferContainer& offer) const;

private:
    void GiveItem(const Reward& reward, Show show) const;
    /// What it has come to: nothing when his name can't grow there.
    std::vector<Reward> RaiseReputation(const AreaReputationContainer& reward) const;
    /// `onTaken`: what comes after that.
    void ShowItems(const std::vector<Reward>& items, const std::vector<Reward>& forDouble,
                   Action<void()> onTaken) const;
    /// Its time begins anew. What comes back tells him of it, if it is for him; the mission may be over by then.
    Action<void()> RenewWeaponOffer(const WeaponOfferContainer& offer) const;
    bool IsOffered(const WeaponOfferContainer& offer) const;

    Inject<IDatabaseManager> databaseManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IStorageManager> storageManager;
    Inject<IGachaManager> gachaManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<IMarketDiscountsManager> marketDiscountsManager;
    Inject<IDiscountView> discountView;
    Inject<IPopupQueueManager> popupQueueManager;
    Inject<IWeaponTestOfferPanelView> weaponTestOfferPanelView;
    Inject<ICanvasManager> canvasManager;
    Inject<IAreaManager> areaManager;
    Inject<IExpManager> expManager;
    Inject<IGameMessages> gameMessages;
    Inject<IMenuRewardView> menuRewardView;
    Inject<IGameRewardView> gameRewardView;
    Inject<IGameRewardUIController> gameRewardUIController;
};

}  // namespace Vontra::Zan::Mission::QuestManager
