#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::Market {

class ICustomizationUIController : public virtual IUIController {
public:
    virtual void OnSelectButtonClick() = 0;  ///< he is sure
    virtual void OnBackButtonClick() = 0;    ///< to the question before
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
