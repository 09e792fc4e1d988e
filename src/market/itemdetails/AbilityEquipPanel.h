#pragma once

#include <functional>

#include "core/Manager.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "player/slots/ISlotsManager.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

struct AbilityEquipButton {
    Ref<engine::Button> FIELD(Button);
    Ref<Image> FIELD(AbilityIcon);
    int FIELD(SlotIndex);
    bool FIELD(ForActiveAbility);  ///< else for one that works by itself
};

/// Where the player chooses a slot for an ability.
class AbilityEquipPanel final : public Component, public virtual IPostResolved {
    DECLARE_COMPONENT()
public:
    std::function<void(int slotIndex)> onChoice;

    void Show(bool forActiveAbility);
    void Hide() { Owner().SetActive(false); }

private:
    void PostResolved() override;
    void OnFrame() override;

    std::vector<AbilityEquipButton> FIELD(equipAbilitiesButtons);
    Inject<ISlotsManager> slotsManager;
    Inject<engine::Widgets> widgets;
    Ref<engine::Button> begin;
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails
