#pragma once

#include <string>

#include "services/items/RewardType.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Menu {

class IToolbarPlayActionHandler;

/// The strip at the head of every menu screen. A screen that is not reached from another one hides its ways back.
class IMenuToolbarView : public virtual IView {
public:
    virtual void SetGoToMenuButtonStatus(bool status) = 0;
    virtual void ToggleBackButtonStatus(bool status) = 0;
    virtual void ChangeOpenMoneyIAPButton(bool isOpened) = 0;
    virtual void ChangeOpenGemsIAPButton(bool isOpened) = 0;

    /// A drawing flies from a widget to where such rewards are counted. Null: from the middle, above the toolbar.
    virtual void RewardVisualize(const std::string& image, Object* fromTransform, RewardType rewardType, bool toVip,
                                 Object* parent) = 0;
    virtual void InternetConnection(bool isConnected) = 0;

    // While there are some, the play button is theirs.
    virtual void AddPlayActionHandler(IToolbarPlayActionHandler& handler) = 0;
    virtual void RemovePlayActionHandler(IToolbarPlayActionHandler& handler) = 0;
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
