#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "market/IMarketView.h"
#include "player/slots/ISlotsManager.h"
#include "player/weaponselector/IWeaponSelectorUIController.h"
#include "player/weaponselector/IWeaponSelectorView.h"
#include "services/content/IDatabaseManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/storage/IStorageManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "ui/hud/ICommonGameUIController.h"

namespace Vontra::Zan::Mission::WeaponSelector {

using Global::Slots::ISlotsManager;
using Global::Storage::IStorageManager;

class WeaponSelectorUIController final : public BaseUIController,
                                         public virtual IWeaponSelectorUIController,
                                         public ITimeScaleChanger {
    COMPONENT()

    Inject<IWeaponSelectorView> view;
    Inject<IDatabaseManager> databaseManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IMarketView> marketView;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IStorageManager> storageManager;
    Inject<Hud::ICommonGameUIController> commonGameUIController;
    Inject<ISlotsManager> slotsManager;

    std::vector<EquippedWeaponStuff> weaponsStuffs;
    int currentWeaponIndex = 0;

    void OnOpen() override {
        BaseUIController::OnOpen();
        timeScaleManager->Pause(*this);
        Repaint();
    }
    void OnClose() override {
        BaseUIController::OnClose();
        timeScaleManager->Resume(*this);
    }

    void Repaint() {
        weaponsStuffs = inventoryManager->GetAllEquippedWeaponsStuffs();
        currentWeaponIndex = inventoryManager->GetCurrentWeaponIndex();
        view->ShowItems(static_cast<int>(weaponsStuffs.size()));
        for (int i = 0; i < view->GetSelectorItemsCount(); ++i) {
            WeaponSelectorViewInfo info{.HaveWeapon = i < static_cast<int>(weaponsStuffs.size()),
                                        .IsSelected = i == currentWeaponIndex};
            if (info.HaveWeapon) info.WeaponStuff = weaponsStuffs[i];
            info.HaveAnotherWeaponForSlot = info.HaveWeapon && info.IsSelected && PossibleWeapons().size() > 1;
            view->RepaintSelectorItem(i, info, inventoryManager->CanChangeWeapon());
        }
    }

    /// All that he owns for the place of the weapon in his hand.
    std::vector<const WeaponInfo*> PossibleWeapons() const {
        std::vector<const WeaponInfo*> all;
        if (inventoryManager->HaveQuestWeapon()) return all;
        const WeaponSlot slot = weaponsStuffs[currentWeaponIndex].Slot;
        for (const auto* const item : storageManager->GetAllBoughtItemsByCategory(MarketCategoryType::AllWeapons)) {
            const auto* const weapon = dynamic_cast<const WeaponInfo*>(item);
            if (weapon && weapon->weaponSlot == slot) all.push_back(weapon);
        }
        return all;
    }

    void WeaponClick(int index) override {
        if (index == currentWeaponIndex) return view->Close();
        inventoryManager->ReplaceWeapon(index);
        Repaint();
        if (PossibleWeapons().size() <= 1) view->Close();
    }
    void WeaponChangeClick(bool toNext) override {
        const std::vector<const WeaponInfo*> possible = PossibleWeapons();
        if (possible.empty()) return;
        const std::string& current = weaponsStuffs[currentWeaponIndex].WeaponName;
        const auto found = std::ranges::find_if(possible, [&](const auto* each) { return each->GetName() == current; });
        const size_t place = found == possible.end() ? 0 : found - possible.begin();
        slotsManager->EquipItem(possible[(place + (toNext ? 1 : possible.size() - 1)) % possible.size()]->GetName());
        Repaint();
    }
    /// Behind the weapon in his hand are all others for its place.
    void ShopButtonClick() override {
        const std::string& current = weaponsStuffs[currentWeaponIndex].WeaponName;
        const auto* const weapon = databaseManager->FindInfo<WeaponInfo>(current);
        marketView->OpenForCategory(weapon ? weapon->GetMarketCategory() : MarketCategoryType::Recomended);
        commonGameUIController->OpenShopOnEquippedWeapon();
    }
};

}  // namespace Vontra::Zan::Mission::WeaponSelector
