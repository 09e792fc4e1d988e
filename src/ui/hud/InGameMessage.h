#pragma once

#include "core/Names.h"
#include "engine/math/Curve.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Mission::Hud {

/// A line that rises, fades and is gone.
class InGameMessage final : public Component {
    COMPONENT()
public:
    void Setup(const std::string& msg, Color colorMsg, const std::string& icon) {
        Text& text = *FindComponent<Text>(Owner());
        text.SetText(msg);
        text.SetColor(colorMsg);
        text.SetIcon(icon);
        currentLifeTime = 0;
        Animate();
    }
    void UpdateProcess(float delta) {
        currentLifeTime += delta;
        Animate();
    }
    float CurrentLifeTime() const { return currentLifeTime; }  ///< s

private:
    void Animate() {
        FindComponent<CanvasGroup>(Owner())->SetAlpha(alphaByTime.Evaluate(currentLifeTime));
        FindComponent<RectTransform>(Owner())->SetAnchoredPosition({0, yOffsetByTime.Evaluate(currentLifeTime)});
    }

    Curve FIELD(yOffsetByTime, Curve::Linear({{0, 0}, {1, 100}}), "canvas units");
    Curve FIELD(alphaByTime, Curve::Linear({{0, 1}, {1, 0}}));

    float currentLifeTime = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Hud
