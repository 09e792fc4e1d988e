#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Menu {

/// How many of something there are; hidden while there are none. See "Widgets/Badge".
class CounterDisplay final : public Component {
    DECLARE_COMPONENT()
public:
    void Setup(int amount) {
        SetActive(amount > 0);
        if (amount > 0) SetAmount(amount);
    }
    void SetActive(bool status) { Owner().SetActive(status); }
    void SetAmount(int amount) { FindComponent<Text>(Owner())->SetText(std::to_string(amount)); }
};

}  // namespace Vontra::Zan::Global::Menu

namespace Vontra {
using namespace Zan::Global::Menu;
}
