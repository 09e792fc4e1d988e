#include "engine/animation/AnimationClip.h"
#include "engine/objects/Time.h"
#include "engine/objects/World.h"
#include "engine/render/FigurePose.h"
#include "engine/render/Graphics.h"
#include "engine/render/ModelView.h"

namespace engine {

/// Somebody who belongs to the scenery: plays one clip over and over.
class Bystander final : public StagePart {
    COMPONENT()

    std::string FIELD(model, "man");
    ModelPaints FIELD(paints);
    Asset<AnimationClip> FIELD(clip);
    float FIELD(start, 0, "lengths of the clip");  ///< so that neighbours don't move alike

    std::optional<ModelInstance> figure;
    Asset<Avatar> avatar;

    void Show(Stage& stage) override {
        avatar = GetWorld().GetAssets().Get<Avatar>("Human");
        figure.emplace(stage, GetGraphics().GetModels().Get(model));
        for (const Paint& paint : paints.paints) figure->SetPaint(paint.letter, paint.color);
    }
    void Hide() override { figure.reset(); }

    void Refresh() override {
        if (!clip) return figure->SetPlace(Pose().ToWorld());
        SetPose(*figure, Pose().ToWorld(), clip->PoseAt(start + GetTime().Now() / clip->Length()), *avatar);
        RefreshLater();
    }
};

}  // namespace engine
