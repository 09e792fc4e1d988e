#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Mission::RewardUI {

/// How well a quest went.
class IGameStarsView : public virtual IView {
public:
    virtual int StarCount() const = 0;
    virtual void ShowResult(int score) = 0;
    virtual void SetActiveResultStar(int starNumber, bool value) = 0;  ///< other numbers change nothing
    virtual void ToggleNextButton(bool status) = 0;
};

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
