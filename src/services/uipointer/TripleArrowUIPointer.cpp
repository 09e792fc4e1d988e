#include "engine/math/Scalar.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Image.h"
#include "services/uipointer/BaseUIPointer.h"

namespace Vontra::Zan::Global::UIPointer {

/// Arrows that follow one another and light up on the way. Their drawings point down: "up" is where they come from.
class TripleArrowUIPointer final : public BaseUIPointer {
    COMPONENT()

    std::vector<Ref<Image>> FIELD(arrows);
    float FIELD(animLength, 2, "s");
    float FIELD(startAlpa, 0.5f);
    float FIELD(timeBetweenArrows, 0.1f, "of animLength");

    Vec3 currentStartPoint, currentEndPoint;
    double startShowTime = 0;  // s, unscaled

    void StartShow(Vec3 startPoint, Vec3 endPoint) override {
        Owner().SetActive(true);
        currentStartPoint = startPoint;
        currentEndPoint = endPoint;
        startShowTime = GetTime().UnscaledNow();
        const Vec3 back = (startPoint - endPoint).Normalized();
        for (const Ref<Image>& arrow : arrows) arrow->Pose().SetLocalRotation(Quat::FromTo(Vec3::Up(), back));
    }
    void StopShow() override {
        Owner().SetActive(false);
        for (const Ref<Image>& arrow : arrows) arrow->Owner().SetActive(false);
    }

    float Progress() const { return static_cast<float>(GetTime().UnscaledNow() - startShowTime) / animLength; }
    bool IsFinished() const override { return Progress() > 1; }
    void ProcessUpdate() override {
        const float travel = 1 - timeBetweenArrows * static_cast<float>(arrows.size() - 1);
        for (size_t i = 0; i < arrows.size(); ++i) {
            Move(*arrows[i], (Progress() - timeBetweenArrows * static_cast<float>(i)) / travel);
        }
    }
    void Move(Image& arrow, float progress) const {
        arrow.Owner().SetActive(progress >= 0);
        if (progress < 0) return;
        arrow.Pose().SetLocalPosition(Lerp(currentStartPoint, currentEndPoint, Clamp01(progress)));
        arrow.SetAlpha(progress < 1 ? Lerp(startAlpa, 1, Clamp01(2 * progress)) : 0);
    }
};

}  // namespace Vontra::Zan::Global::UIPointer
