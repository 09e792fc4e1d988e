#pragma once

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Slider.h"

namespace Vontra::Zan::Global::Options {

/// A value that can be dragged, or changed step by step. See "Widgets/SliderRow".
class SliderRow final : public Component {
    DECLARE_COMPONENT()
    Ref<Slider> PART(slider);

public:
    Slider& GetSlider() const { return *slider; }
    void HANDLER(Step)(float direction) { slider->Step({direction, 0}); }
};

}  // namespace Vontra::Zan::Global::Options

namespace Vontra {
using namespace Zan::Global::Options;
}
