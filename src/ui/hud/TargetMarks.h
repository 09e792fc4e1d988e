#pragma once

#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/ui/RectTransform.h"
#include "services/tutorial/ITutorialOverlay.h"
#include "world/targetmark/TargetMarkContainer.h"
#include "world/targetmark/TargetMarkObject.h"

namespace Vontra::Zan::Mission::Hud {

using TargetMark::TargetMarkContainer;
using TargetMark::TargetMarkObject;

/// The marks that lie over the picture. Where there are many, only the nearest show. Of those that lie on each other
/// only the nearest says how far it is, and at the picture's edges, where they mean the same way, the others don't
/// show.
class TargetMarks final : public Component, public virtual IBean {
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

    void OnAfterFrame() override;
    void Show(const Mark& mark, bool isVisible);
    void Place(Object& object, Vec3 screenPoint) const;
    void KeepOff(const RectTransform& buttons, RectTransform& mark) const;
    /// Whether nothing stands there that has to be read. From now on something does.
    bool TakeRoom(const RectTransform* widget);

    Inject<IPoolManager> poolManager;
    Inject<ICameraManager> cameraManager;
    Inject<ITutorialOverlay> tutorialOverlay;

    Ref<Object> PART(defaultMark);
    Ref<Text> PART(defaultDistance);
    float FIELD(targetMarkDistanceDisplayDistance, 20, "m");
    int FIELD(maximumNumberOfMarks, 3, nullptr, {0, 100});  // one more can show
    Ref<RectTransform> FIELD(buttons);                      ///< at the right edge, over the marks
    // Canvas units from the lower edge. Below lie the map, how he is, what he holds, and what he hears.
    float FIELD(lowestAtLeft, 230);
    float FIELD(lowestAtRight, 184);
    // Near ones are seen through.
    float FIELD(targetMarkStartFadeDIstance, 5, "m");
    float FIELD(targetMarkStopFadeDistance, 10, "m");
    float FIELD(targetMarkMinAlpha, 0.4f);

    std::vector<Mark> marks;
    std::vector<Rect> taken;  // in the world, by what has to be read in this frame
};

}  // namespace Vontra::Zan::Mission::Hud
