/*
 * Turns a model, a pose and colours into a flat list of PartData, ready to be drawn. The setters
 * only note what has changed: a new pose or joint marks the list stale, while a new paint or tint
 * empties it. Parts does the work when somebody asks. An empty list is built anew in the order of
 * the model's parts, and after that only the rows of each part are written again, so moving a
 * model costs less than colouring it.
 */
#include "engine/render/ModelInstance.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/render/Stage.h"

namespace engine {

namespace {

// Clamped before the cast, which is undefined for values outside a byte. The added half rounds to
// the nearest: 0.5 gives 128.
uint8_t ToByte(float share) { return static_cast<uint8_t>(Clamp01(share) * 255 + 0.5f); }

void Place(const Matrix& place, PartData& data) {
    const Vec3 *const right = &place.right, *const up = &place.up, *const forward = &place.forward;
    const Vec3 at = place.origin;
    const float rows[3][4] = {{right->x, up->x, forward->x, at.x}, {right->y, up->y, forward->y, at.y}, {right->z, up->z, forward->z, at.z}};
    std::copy(&rows[0][0], &rows[0][0] + 12, &data.rows[0][0]);
}

PartData ToData(const Part& part, const Paint& paint, Color tint) {
    PartData data{};
    const Vec3 reach = part.Reach();
    data.half[0] = part.half.x;
    data.half[1] = part.half.y;
    data.half[2] = part.half.z;
    data.rounding = part.rounding;
    data.top[0] = part.top.x;
    data.top[1] = part.top.y;
    data.shift[0] = part.shift.x;
    data.shift[1] = part.shift.y;
    data.color[0] = ToByte(paint.color.r * tint.r);
    data.color[1] = ToByte(paint.color.g * tint.g);
    data.color[2] = ToByte(paint.color.b * tint.b);
    data.color[3] = ToByte(paint.color.a * tint.a);
    data.glow = ToByte(paint.glow / 4);
    data.radius = reach.Length();
    // The middle one of the three extents: a rod of 0.1, 0.1 and 2 gives 0.1, a slab of 1, 0.1 and
    // 1 gives 1.
    data.thickness = Max(Min(reach.x, reach.y), Min(Max(reach.x, reach.y), reach.z));
    return data;
}

}  // namespace

ModelInstance::ModelInstance(Stage& stage, const Model& model)
    : Member(stage.models), model(model), joints(model.joints.size()), paints(model.paints) {
    SetPlace({});
}

void ModelInstance::SetPlace(const Matrix& place) { SetPose(place, {}); }

// Parents must stand before their children in the model, since a child reads the place its parent
// got in this same pass. Joints beyond the end of turns stay unturned.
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
    center = place.Point(model.bounds.center);
    // The longest axis decides, so that the sphere still encloses a model that is stretched
    // unevenly.
    const float largest = Max(place.right.SquaredLength(), Max(place.up.SquaredLength(), place.forward.SquaredLength()));
    scale = std::sqrt(largest);
    radius = model.bounds.half.Length() * scale;
    stale = true;
}

// Moves this joint alone: its children keep their places, and the next SetPose overwrites it.
void ModelInstance::SetJoint(int joint, const Matrix& place) {
    joints[joint] = place;
    stale = true;
}

void ModelInstance::SetPaint(char letter, Color color) {
    const int paint = model.FindPaint(letter);
    if (paint < 0) return;
    paints[paint].color = color;
    parts.clear();
}

void ModelInstance::SetTint(Color value) {
    tint = value;
    parts.clear();
}

const std::vector<PartData>& ModelInstance::Parts() const {
    if (parts.empty() || stale) Refresh();
    return parts;
}

void ModelInstance::Refresh() const {
    if (parts.empty()) {
        parts.reserve(model.parts.size());
        for (const Part& part : model.parts) parts.push_back(ToData(part, paints[part.paint], tint));
    }
    for (size_t i = 0; i < parts.size(); ++i) {
        const Part& part = model.parts[i];
        engine::Place(joints[part.joint] * part.place, parts[i]);
    }
    stale = false;
}

}  // namespace engine
