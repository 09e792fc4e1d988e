#pragma once

#include <array>

#include "core/container/Bean.h"
#include "player/input/InputType.h"

namespace Vontra::Zan::Mission::Ability {

class IAbilityManager : public virtual IBean {
public:
    /// Of the three abilities that have a button, in the order of their slots. Fixed: it may be asked at any time.
    static constexpr std::array<InputType, 3> GetAbilityInputs() {
        return {InputType::Ability1, InputType::Ability2, InputType::Ability3};
    }
};

}  // namespace Vontra::Zan::Mission::Ability

namespace Vontra {
using namespace Zan::Mission::Ability;
}
