#pragma once

#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Handler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Mission::Hud {

/// Points at a widget once, and is never seen again.
class BaseTip final : public Component, public virtual IBean {
    COMPONENT()
public:
    const std::string& GetTipName() const { return tipName; }
    /// Before it is needed. A tip that the player has seen is gone for good.
    void Init(bool needShow) {
        Owner().SetActive(needShow);
        element->Owner().SetActive(false);
    }
    void ActivateAnimationElement() {
        FindComponent<Text>(element->Owner())->SetText(localizationManager->Translate(tipName));
        if (pointsUp) point->SetAnchors({0, 1}, {0, 1});
        element->Owner().SetActive(true);
        element->SetBool("NeedAnimate", true);
        timeLeft = lasts;
    }
    /// One that still waits goes on waiting.
    void CloseTip() {
        if (element->Owner().IsActive()) Owner().SetActive(false);
    }
    void HANDLER(TipClicked)() { CloseTip(); }

private:
    void OnFrame() override {
        if (element->Owner().IsActive() && (timeLeft -= GetTime().Delta()) <= 0) CloseTip();
    }

    Inject<ILocalizationManager> localizationManager;

    std::string FIELD(tipName, "", "Text");  ///< also says in the preferences whether it is still to be shown
    bool FIELD(pointsUp);
    float FIELD(lasts, 8, "s");
    Ref<Animator> PART(element);  // what is seen
    Ref<RectTransform> PART(point);

    float timeLeft = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Hud
