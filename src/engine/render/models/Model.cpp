#include "engine/render/models/Model.h"

#include "engine/math/Scalar.h"

namespace engine {

Vec3 Part::Reach() const {
    if (shape == Shape::Wall || shape == Shape::Water) return half;
    return half * Vec3(Max(1, top.x), 1, Max(1, top.y)) + Vec3(std::fabs(shift.x), 0, std::fabs(shift.y));
}

Hull Part::AsHull() const {
    Hull hull;
    for (int i = 0; i < 8; ++i) {
        const float x = i & 1 ? half.x : -half.x, z = i & 4 ? half.z : -half.z;
        hull.corners[i] =
            place.Point(i & 2 ? Vec3(x * top.x + shift.x, half.y, z * top.y + shift.y) : Vec3(x, -half.y, z));
    }
    return hull;
}

int Model::FindJoint(std::string_view wanted) const {
    for (size_t i = 0; i < joints.size(); ++i) {
        if (joints[i].name == wanted) return static_cast<int>(i);
    }
    return -1;
}

int Model::FindPaint(char letter) const {
    for (size_t i = 0; i < paints.size(); ++i) {
        if (paints[i].letter == letter) return static_cast<int>(i);
    }
    return -1;
}

Bounds Model::SolidBounds() const {
    Bounds all = solids.empty() ? bounds : solids[0];
    for (const Bounds& solid : solids) all = all.Including(solid);
    return all;
}

void Model::Measure() {
    constexpr float FootHeight = 0.3f;  // m; parts that begin higher don't touch the ground
    bounds = {};
    Bounds foot;
    bool hasFoot = false;
    for (size_t i = 0; i < parts.size(); ++i) {
        const Part& part = parts[i];
        Matrix place = part.place;
        place.origin += joints[part.joint].pivot;
        const Bounds box = Bounds{{}, part.Reach()}.Moved(place);
        bounds = i == 0 ? box : bounds.Including(box);
        if (box.Low().y >= FootHeight || part.half.y == 0) continue;
        foot = hasFoot ? foot.Including(box) : box;
        hasFoot = true;
    }
    contact.center = {foot.center.x, foot.center.z};
    contact.half = {foot.half.x, foot.half.z};
    if (!hasFoot) contact.darkness = 0;
}

}  // namespace engine
