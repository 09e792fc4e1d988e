#include "core/Manager.h"
#include "engine/objects/Search.h"
#include "engine/ui/graphics/Bar.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Player {

class PlayerHPSliderDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IPlayerManager> playerManager;

    void PostResolved() override {
        Show(playerManager->GetPlayerHP(), playerManager->GetPlayerMaxHP());
        playerManager->AddListener<PlayerHPChangeEvent>(On<&PlayerHPSliderDisplay::OnChange>(this));
    }
    void OnChange(const PlayerEventParametrs& parameters) {
        Show(parameters.HPParametrs.CurrentHP, parameters.HPParametrs.MaxHP);
    }
    void Show(float value, float max) { FindComponent<Bar>(Owner())->SetShare(max > 0 ? value / max : 0); }
};

}  // namespace Vontra::Zan::Mission::Player
