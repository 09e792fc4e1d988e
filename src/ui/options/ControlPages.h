#pragma once

#include "core/Names.h"
#include "engine/math/Color.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/layout/Rows.h"

namespace Vontra::Zan::Global::Options {

/// One of several ways to steer, with arrows to the others.
class ControlPages final : public Component {
    DECLARE_COMPONENT()

    std::vector<Ref<Object>> FIELD(pages);
    Color FIELD(currentDot, Color::Hex(0xf5f2ea));
    Color FIELD(otherDot, Color::Hex(0x4a5670));
    Ref<Object> PART(previous);
    Ref<Object> PART(next);
    Ref<Rows> PART(contentPlace);  // a dot for each page

public:
    Action<void(int)> changed;  ///< by the player

    void Show(int page);

private:
    void HANDLER(SetControlPanel)(int step);

    int current = 0;
};

}  // namespace Vontra::Zan::Global::Options
