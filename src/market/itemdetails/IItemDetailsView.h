#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

class IItemDetailsView : public virtual IBean {
public:
    virtual void Open(const std::string& shopItemName) = 0;
};

}  // namespace Vontra::Zan::Global::Market::ItemDetails

namespace Vontra {
using namespace Zan::Global::Market::ItemDetails;
}
