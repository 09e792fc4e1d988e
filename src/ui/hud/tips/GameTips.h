#pragma once

#include "core/Manager.h"
#include "market/mechanics/IMechanicsManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "ui/hud/tips/BaseTip.h"

namespace Vontra::Zan::Mission::Hud {

struct TipType {
    static constexpr const char* FirstLevelUP = "GameTips/FirstLevelUP";
    static constexpr const char* BribePolice = "GameTips/BribePolice";
    static constexpr const char* Heal = "GameTips/Heal";
    static constexpr const char* ZeroAmmo = "GameTips/ZeroAmmo";
};

/// Tells a player about each thing when he first has use for it. Its tips lie below it.
class GameTips final : public Component, public virtual IBean, public virtual IPostResolved {
    COMPONENT()
public:
    /// Does nothing the second time.
    void ActivateTip(const char* type);

private:
    void PostResolved() override;
    void OnFrame() override;
    void TellHowToHeal();
    void TellHowToLearn();
    void CloseTip(const char* type);  ///< once it is no longer true
    void CloseAllTips();
    void OnWeaponChange(const InventoryEventParametrs& parameters);
    void OnAmmoChange(const InventoryEventParametrs& parameters);

    Inject<IPreferenceManager> preferenceManager;
    Inject<IPlayerManager> playerManager;
    Inject<Zan::Global::Storage::IStorageManager> storageManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<ITutorialManager> tutorialManager;

    float FIELD(hpPercentForShowHealTip, 50, "%");
    std::string FIELD(mechanicOfSkills, "", "Mechanics");  ///< while it is closed there is nothing to learn

    std::vector<BaseTip*> tips;
    bool isFirstCriticalPercent = false;  // he has not been told yet how to heal himself
    bool isFirstSkillPoint = false;       // ... nor where he learns
};

}  // namespace Vontra::Zan::Mission::Hud
