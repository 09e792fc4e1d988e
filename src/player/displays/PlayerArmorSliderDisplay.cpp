#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "engine/ui/graphics/Bar.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Player {

class PlayerArmorSliderDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IPlayerManager> playerManager;

    void PostResolved() override {
        Show(playerManager->GetPlayerArmor());
        playerManager->AddListener<PlayerArmorChangeEvent>(On<&PlayerArmorSliderDisplay::OnChange>(this));
    }
    void OnChange(const PlayerEventParametrs& parameters) { Show(parameters.ArmorParametrs.CurrentArmor); }
    void Show(float value) {
        const float max = playerManager->GetPlayerMaxArmor();
        FindComponent<Bar>(Owner())->SetShare(max > 0 ? value / max : 0);
    }
};

}  // namespace Vontra::Zan::Mission::Player
