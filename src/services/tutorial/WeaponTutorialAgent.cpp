#include "combat/weapon/WeaponInfo.h"
#include "player/inventory/IInventoryManager.h"
#include "services/tutorial/BaseTutorialAgent.h"

namespace Vontra::Zan::Mission::Tutorial {

/// Used once that weapon is in his hand, however he has taken it.
class WeaponTutorialAgent final : public BaseTutorialAgent {
    COMPONENT()
    std::string FIELD(weapon, "", "Weapon");

    Inject<IInventoryManager> inventoryManager;

    void OnFrame() override {
        const WeaponInfo* const held = IsExpected() ? inventoryManager->GetCurrentWeaponInfo() : nullptr;
        if (held && held->GetName() == weapon) AgentProcesed();
    }
};

}  // namespace Vontra::Zan::Mission::Tutorial
