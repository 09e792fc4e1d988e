#pragma once

#include <string>

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

class IItemDetailsView : public virtual IView {
public:
    using IView::Open;
    virtual void Open(const std::string& shopItemName) = 0;
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails

namespace Vontra {
using namespace Zan::Global::Market::ItemDetails;
}
