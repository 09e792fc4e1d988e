#pragma once

#include "core/Names.h"
#include "engine/math/Curve.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/CanvasGroup.h"
#include "services/items/ItemViewInfo.h"

namespace Vontra::Zan::Global::Rewards {

/// A caption that appears together with its scene, and is there at once when the player is in a hurry.
class RewardCaption : public Component {
public:
    void StartShow(const ItemViewInfo& item, float appearanceDuration);
    void EndAppearance();

protected:
    virtual void ShowItem(const ItemViewInfo& item) = 0;
    /// `share` of the appearance.
    virtual void ShowMoment(float share);

private:
    void OnFrame() override;

    Curve FIELD(scaleCurve, Curve::EaseInOut(0.2f, 0.8f, 0.6f, 1));
    Curve FIELD(alphaCurve, Curve::EaseInOut(0.2f, 0, 0.5f, 1));
    Ref<CanvasGroup> FIELD(group);

    float duration = 0, time = 0;  // s
    bool isAppearing = false;
};

}  // namespace Vontra::Zan::Global::Rewards
