#pragma once

#include <deque>

#include "core/Names.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Mission::Hud {

/// Counts a number up to what it has become, and goes when there is nothing
/// more to count.
class NumberIndicator final : public Component {
    COMPONENT()
public:
    /// `value`: after the change. `maxValue`: 0 or less when there is none.
    void AddNumberForDisplayContainer(float value, float amount, Color fontColor, const std::string& icon,
                                      float maxValue);

private:
    struct Number {
        float value, change, maxValue;
        Color color;
        std::string icon;
    };

    void OnFrame() override;
    void Begin();
    void CountUp(const Number& number, float share);

    Ref<Text> PART(value);
    Ref<Text> PART(change);
    float FIELD(animateOffset, 20, "canvas units");  ///< that the change rises
    float FIELD(animateTime, 0.5f, "s");
    float FIELD(stayTime, 0.5f, "s");
    float FIELD(fadeTime, 0.5f, "s");

    std::deque<Number> containerQueue;  // the first one shows
    bool hasBegun = false;
    float time = 0;  // s, since it has
};

}  // namespace Vontra::Zan::Mission::Hud
