#include "engine/render/models/ModelInstance.h"

#include <utility>

#include "engine/math/Scalar.h"
#include "engine/render/Stage.h"
#include "engine/render/parts/PartLook.h"

namespace engine {

ModelInstance::ModelInstance(Stage& stage, const Model& model)
    : Member(stage.models),
      stage(stage),
      model(model),
      hasHips(model.FindJoint("Hips") == 1),
      joints(model.joints.size()),
      paints(model.paints) {
    SetPlace({});
}

ModelInstance::~ModelInstance() {
    if (shadowIsKept) stage.keptShadowsAreOld = true;
}

void ModelInstance::Join(ModelBatch* group) {
    if (batch == group) return;
    batch = group;
    MoveTo(batch ? batch->models : stage.models);
    if (batch) batch->Include(*this);
}

void ModelInstance::Changed() {
    stale = true;
    if (changes <= ChangesAtStart) ++changes;
    if (shadowIsKept) stage.keptShadowsAreOld = true;
}

void ModelInstance::SetPlace(const Matrix& place) {
    for (size_t i = 0; i < joints.size(); ++i) {
        joints[i] = place;
        joints[i].origin = place.Point(model.joints[i].pivot);
    }
    OnPlaced(place);
}

void ModelInstance::SetPose(const Matrix& place, const std::vector<Quat>& turns) {
    for (size_t i = 0; i < joints.size(); ++i) {
        const Joint& joint = model.joints[i];
        const Quat turn = i < turns.size() ? turns[i] : Quat();
        if (joint.parent < 0) {
            joints[i] = place * Matrix::From(joint.pivot, turn);
        } else {
            joints[i] = joints[joint.parent] * Matrix::From(joint.pivot - model.joints[joint.parent].pivot, turn);
        }
    }
    OnPlaced(place);
}

void ModelInstance::OnPlaced(const Matrix& place) {
    center = place.Point(model.bounds.center);
    const float largest =
        Max(place.right.SquaredLength(), Max(place.up.SquaredLength(), place.forward.SquaredLength()));
    scale = std::sqrt(largest);
    radius = model.bounds.half.Length() * scale;
    astray = {};
    if (batch) batch->Include(*this);
    Changed();
}

void ModelInstance::SetJoint(int joint, const Matrix& place) {
    joints[joint] = place;
    if (joint == 1 && model.joints[joint].parent == 0) {  // it carries the others: hips, as a rule
        constexpr float UsualSway = 0.45f;                // m
        constexpr float LyingHeight = 0.12f;              // m, of that joint above the ground
        const Vec3 pivot = model.joints[joint].pivot;
        const Vec3 away = place.origin - joints[0].Point(pivot);
        astray = away.Length() > UsualSway ? away + Vec3(0, pivot.y - LyingHeight, 0) : Vec3();
        if (IsAstray()) {  // what hangs on it may be on any side of it
            center = place.origin;
            radius = (model.bounds.half.Length() + Distance(model.bounds.center, pivot)) * scale;
        }
    }
    Changed();
}

void ModelInstance::PoseLater(Poser& value) {
    poser = &value;
    changes = ChangesAtStart + 1;
}

void ModelInstance::Pose() const {
    if (Poser* const asked = std::exchange(poser, nullptr)) asked->SetJoints();
}

void ModelInstance::SetPaint(char letter, Color color) {
    const int paint = model.FindPaint(letter);
    if (paint < 0) return;
    paints[paint].color = color;
    parts.clear();
}

void ModelInstance::SetTint(Color value, float newFlatness) {
    tint = value;
    flatness = newFlatness;
    parts.clear();
}

void ModelInstance::ResetLook() {
    paints = model.paints;
    pattern = nullptr;
    SetTint({});
}

const std::vector<PartData>& ModelInstance::Parts() const {
    Pose();
    if (parts.empty() || stale) Refresh();
    return parts;
}

void ModelInstance::Refresh() const {
    if (parts.empty()) {
        parts.reserve(model.parts.size());
        for (const Part& part : model.parts) {
            Paint paint = paints[part.paint];
            const Color own = Lerp(paint.color, Color(1, 1, 1, paint.color.a), flatness);
            paint.color = own * tint;
            parts.push_back(LookOf(part, paint));
        }
    }
    for (size_t i = 0; i < parts.size(); ++i) {
        const Part& part = model.parts[i];
        engine::SetPlace(parts[i], joints[part.joint] * part.place);
    }
    stale = false;
}

}  // namespace engine
