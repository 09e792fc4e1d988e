#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/ui/graphics/Image.h"
#include "world/water/IUnderwaterVisualEffect.h"

namespace Vontra::Zan::Mission::Water {

/// Lies over the picture, as deep as its image is opaque.
class UnderwaterVisualEffect final : public Component,
                                     public virtual IUnderwaterVisualEffect,
                                     public virtual IPostResolved {
    COMPONENT()

    static constexpr float UnderwaterEffectLerpTime = 1;  // s

    Ref<Image> PART(underwaterSprite);

    float uwSpriteStartAlpha = 0, alpha = 0;
    float uwCurrentTime = 2 * UnderwaterEffectLerpTime;  // s since the fade began
    bool uwCurrentStatus = false;

    void PostResolved() override {
        Owner().SetActive(true);
        static_cast<Graphic&>(*underwaterSprite).FindNames();  // its colour, as the data says it
        uwSpriteStartAlpha = underwaterSprite->GetColor().a;
        Show(0);
    }
    void ToggleUnderwaterEffect(bool status) override {
        if (std::exchange(uwCurrentStatus, status) != status) uwCurrentTime = 0;
    }
    void OnFrame() override {
        if (uwCurrentTime >= UnderwaterEffectLerpTime) return;
        uwCurrentTime += GetTime().Delta();
        const float target = uwCurrentStatus ? uwSpriteStartAlpha : 0;
        Show(alpha + (target - alpha) * Clamp01(uwCurrentTime / UnderwaterEffectLerpTime));
    }
    void Show(float newAlpha) {
        alpha = newAlpha;
        underwaterSprite->SetAlpha(alpha);
        underwaterSprite->Owner().SetActive(alpha > 0);
    }
};

}  // namespace Vontra::Zan::Mission::Water
