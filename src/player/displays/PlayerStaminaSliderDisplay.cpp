#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Player {

/// The player's breath. When little is left, its blinker goes from one colour
/// to the other and back.
class PlayerStaminaSliderDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IPlayerManager> playerManager;

    Ref<Image> FIELD(blinker);
    Color FIELD(blinkerFirstColor, Color::Hex(0xff4a45));
    Color FIELD(blinkerSecondColor, Color::Hex(0xffa22e));

    static constexpr float StaminaProcentForBlinker = 0.2f;
    static constexpr float LerpPeriod = 1;  // s

    float lerpTime = 0;  // s

    void PostResolved() override {
        blinker->Owner().SetActive(false);
        Show(playerManager->GetPlayerStamina(), playerManager->GetPlayerMaxStamina());
        playerManager->AddListener<PlayerStaminaChangeEvent>(On<&PlayerStaminaSliderDisplay::OnChange>(this));
    }
    void OnChange(const PlayerEventParametrs& parameters) {
        Show(parameters.StaminaParametrs.CurrentStamina, parameters.StaminaParametrs.CurrentMaxStamina);
    }
    void Show(float value, float max) {
        const float share = max > 0 ? value / max : 0;
        FindComponent<Bar>(Owner())->SetShare(share);
        const bool isLow = share <= StaminaProcentForBlinker;
        if (isLow == blinker->Owner().IsActive()) return;
        blinker->Owner().SetActive(isLow);
        lerpTime = 0;
    }

    void OnFrame() override {
        if (!blinker->Owner().IsActive()) return;
        lerpTime += GetTime().Delta();
        blinker->SetColor(Lerp(blinkerFirstColor, blinkerSecondColor, PingPong(lerpTime / LerpPeriod, 1)));
    }
};

}  // namespace Vontra::Zan::Mission::Player
