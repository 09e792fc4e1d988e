#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Loading {

/// What covers the screen while a scene is loaded.
class ILoadingView : public virtual IBean {
public:
    virtual void Open(const std::string& sceneName) = 0;
};

}  // namespace Vontra::Zan::Global::Loading

namespace Vontra {
using namespace Zan::Global::Loading;
}
