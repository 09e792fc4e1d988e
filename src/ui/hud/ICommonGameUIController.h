#pragma once

#include <string>

#include "player/input/InputType.h"
#include "services/panelmanager/IUIController.h"
#include "ui/hud/IGameMessages.h"
#include "ui/hud/ITargetMarksUIController.h"

namespace Vontra::Zan::Mission::BrawlScore {
struct BrawlInfoForView;
}

namespace Vontra::Zan::Mission::Hud {

struct EnteringDistrictInfo;
struct OfferToPlayer;

/// Through it others tell the player something while he plays.
class ICommonGameUIController : public virtual IUIController,
                                public virtual IGameMessages,
                                public virtual ITargetMarksUIController {
public:
    virtual void OpenView() = 0;
    virtual void CloseView() = 0;

    /// Every frame while he falls: the air rushes past him.
    virtual void RefreshAirEffect(float playerVelocity) = 0;                                       ///< m/s
    virtual void OpenEnteringDistrictPanel(const EnteringDistrictInfo& info, float duration) = 0;  ///< s
    virtual void SetBossHealthSlider(bool state, float value, float maxValue) = 0;

    static constexpr float NoQuestZoneTimer = -1;
    /// How long he may still be away from his quest, in seconds.
    virtual void SetQuestZoneTimer(float time) = 0;

    /// It takes the place of the one that he has; false if he had one. Whoever calls him has to wait.
    virtual bool DoOfferToPlayer(const OfferToPlayer& offer) = 0;
    virtual void AcceptOffer() = 0;
    virtual void RefuseOffer() = 0;
    virtual void CloseOffer() = 0;

    virtual void EnableBrawlPanel(bool value) = 0;
    virtual void ChangeBrawlScore(const BrawlScore::BrawlInfoForView& info) = 0;
    virtual void ShowBrawlMessage(const std::string& message) = 0;

    virtual void ToggleAbilityButtons(InputType inputType, bool state) = 0;
    virtual void ChangeAbilityButtonSprite(InputType inputType, const std::string& drawing) = 0;

    virtual bool CanOpenWeaponSelectors() const = 0;
    virtual void ScrollableSelectorSwitch(bool toNext) = 0;
    virtual void SetShootButtonState(bool state) = 0;
    virtual void OpenShopOnEquippedWeapon() = 0;

    /// The police forget him if he watches an advert.
    virtual void OpenBribeDialog() = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
