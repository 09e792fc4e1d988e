#pragma once

#include "combat/camera/ICameraManager.h"
#include "combat/targetmark/TargetMarkContainer.h"
#include "combat/targetmark/TargetMarkObject.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/ui/RectTransform.h"
#include "quests/questmanager/IQuestManager.h"

namespace Vontra::Zan::Mission::Hud {

using TargetMark::TargetMarkContainer;
using TargetMark::TargetMarkObject;

/// The marks that lie over the picture. Where there are many, only the nearest show.
class TargetMarks final : public Component, public virtual IBean, public virtual IPostResolved {
    COMPONENT()
public:
    void Add(TargetMarkContainer& container);
    void Remove(const TargetMarkContainer& container);
    TargetMarkObject* GetObject(const TargetMarkContainer& container) const;
    /// The one of where he has to go, at a point in pixels.
    void SetDefault(Vec3 screenPoint, int distance);
    void ClearDefault() { defaultMark->SetActive(false); }

private:
    struct Mark {
        TargetMarkContainer* container;
        Ref<TargetMarkObject> object;
    };

    void PostResolved() override { maximumNumberOfMarks = questManager->GetMaximumAmountOfMarks(); }
    void OnAfterFrame() override;
    void Show(const Mark& mark, bool isVisible);
    void Place(Object& object, Vec3 screenPoint) const;

    Inject<IPoolManager> poolManager;
    Inject<ICameraManager> cameraManager;
    Inject<IQuestManager> questManager;

    Ref<Object> PART(defaultMark);
    Ref<Text> PART(defaultDistance);
    float FIELD(targetMarkDistanceDisplayDistance, 20, "m");
    // Near ones are seen through.
    float FIELD(targetMarkStartFadeDIstance, 5, "m");
    float FIELD(targetMarkStopFadeDistance, 10, "m");
    float FIELD(targetMarkMinAlpha, 0.4f);

    int maximumNumberOfMarks = 0;  // one more can show
    std::vector<Mark> marks;
};

}  // namespace Vontra::Zan::Mission::Hud
