#pragma once

#include <functional>
#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Preferences {

/// Whoever saves under ever new keys says which of them are over, or the saved game would grow for ever.
class IPreferenceCleaner : public virtual IBean {
public:
    virtual void ForgetValues(const std::function<bool(const std::string& key)>& isOver) = 0;
};

}  // namespace Vontra::Zan::Global::Preferences

namespace Vontra {
using namespace Zan::Global::Preferences;
}
