#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::Skins {

class ISkinManager : public virtual IBean {
public:
    /// The item that the skin belongs to looks like that from now on.
    virtual void ChangeSkinActive(const std::string& skinName) = 0;
};

}  // namespace Vontra::Zan::Common::Skins

namespace Vontra {
using namespace Zan::Common::Skins;
}
