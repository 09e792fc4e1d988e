#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Console {

class IConsoleManager : public virtual IBean {
public:
    virtual void OpenConsole() = 0;
    virtual void ToggleGUIConsoleButton(bool state) = 0;
};

}  // namespace Vontra::Zan::Global::Console

namespace Vontra {
using namespace Zan::Global::Console;
}
