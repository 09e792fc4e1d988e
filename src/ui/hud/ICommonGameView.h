#pragma once

#include <string>

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::Hud {

/// What lies over the game whatever the player does in it.
class ICommonGameView : public virtual IView {
public:
    /// A drawing flies from a widget to the weapon in his hand, or to the map.
    virtual void RewardVisualize(const std::string& image, Object& fromTransform, bool isWeaponReward) = 0;

    virtual bool IsOfferOpened() const = 0;

    /// Someone calls him. Without an icon he is a stranger. Calls and offers are answered by the same keys: while there
    /// is an offer, the call has to wait.
    virtual void OpenPhonePanel(const std::string& icon, const std::string& name) = 0;
    virtual void ClosePhonePanel() = 0;
    virtual bool IsPhonePanelOpened() const = 0;
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
