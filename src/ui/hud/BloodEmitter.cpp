#include "ui/hud/BloodEmitter.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"

namespace Vontra::Zan::Mission::Hud {

void BloodEmitter::Emit() {
    splashes.resize(Owner().Children().size());
    std::vector<int> free;
    for (size_t i = 0; i < splashes.size(); ++i) {
        if (splashes[i] <= 0) free.push_back(static_cast<int>(i));
    }
    if (free.empty()) return;
    Random& chance = GetWorld().GetRandom();
    const int chosen = free[chance.Range(0, static_cast<int>(free.size()))];
    splashes[chosen] = fadeTime;
    Object& splash = *Owner().Children()[chosen];
    // Towards the edges: the middle of the picture stays free.
    const Vec2 place(chance.Share(), chance.Share() < 0.5f ? chance.Range(0.0f, 0.2f) : chance.Range(0.8f, 1.0f));
    FindComponent<RectTransform>(splash)->SetAnchors(place, place);
    splash.SetActive(true);
}

void BloodEmitter::OnFrame() {
    for (size_t i = 0; i < splashes.size(); ++i) {
        if (splashes[i] <= 0) continue;
        splashes[i] -= GetTime().Delta();
        Object& splash = *Owner().Children()[i];
        FindComponent<Image>(splash)->SetAlpha(Clamp01(splashes[i] / fadeTime));
        if (splashes[i] <= 0) splash.SetActive(false);
    }
}

void BloodEmitter::Stop() {
    for (Object* const splash : Owner().Children()) splash->SetActive(false);
    splashes.clear();
}

}  // namespace Vontra::Zan::Mission::Hud
