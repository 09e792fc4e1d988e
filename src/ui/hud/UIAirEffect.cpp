#include "ui/hud/UIAirEffect.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Mission::Hud {

void UIAirEffect::SetAlpha(float value) {
    alpha = Clamp01(value);
    Owner().SetActive(alpha > 0);
    FindComponent<CanvasGroup>(Owner())->SetAlpha(alpha);
}

void UIAirEffect::OnStarted() {
    const std::vector<Object*>& streaks = Owner().Children();
    for (size_t i = 0; i < streaks.size(); ++i) {
        const float angle = 360 * (static_cast<float>(i) + 0.5f) / static_cast<float>(streaks.size());
        const Vec2 way(std::cos(angle * ToRadians), std::sin(angle * ToRadians));
        FindComponent<RectTransform>(*streaks[i])->SetAnchoredPosition(way * Vec2(560, 320));
        streaks[i]->Pose().SetLocalRotation(Quat::Euler(0, 0, angle));
    }
}

void UIAirEffect::OnFrame() {
    if (GetTime().Now() < nextFrameTime) return;
    nextFrameTime = GetTime().Now() + animaitonDelay;
    for (Object* const streak : Owner().Children()) streak->SetActive(GetWorld().GetRandom().Share() < 0.4f);
}

}  // namespace Vontra::Zan::Mission::Hud
