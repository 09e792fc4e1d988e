#include "engine/render/SightLine.h"

#include "engine/math/Matrix.h"
#include "engine/math/Scalar.h"
#include "engine/render/ModelInstance.h"

namespace engine {

namespace {

constexpr float subjectSize = 0.9f;  // m, round its place: who leans back isn't in his own way
// m from the line. Solid things are never nearer than the ball that keeps a camera out of them.
constexpr float goneFrom = 0.02f, wholeFrom = 0.18f;

Matrix PlaceOf(const PartData& part) {
    const auto column = [&](int i) { return Vec3(part.rows[0][i], part.rows[1][i], part.rows[2][i]); };
    return {column(0), column(1), column(2), column(3)};
}

/// The nearest place in a part that may narrow and lean towards its upper end, as slopes do.
Vec3 ClosestPoint(const PartData& part, Vec3 to) {
    const float y = Clamp(to.y, -part.half[1], part.half[1]);
    const float up = part.half[1] > 0 ? (y / part.half[1] + 1) / 2 : 0;
    const auto within = [&](float value, int axis, int side) {
        const float half = part.half[axis] * Lerp(1.0f, part.top[side], up), middle = part.shift[side] * up;
        return Clamp(value, middle - half, middle + half);
    };
    return {within(to.x, 0, 0), y, within(to.z, 2, 1)};
}

}  // namespace

SightLine::SightLine(Vec3 eye, std::optional<Vec3> place, float subjectShare)
    : from(eye), subject(place.value_or(eye)), hasSubject(place), subjectShare(subjectShare) {
    const Vec3 whole = subject - eye;
    way = whole.Normalized() * Max(whole.Length() - subjectSize, 0);
    isClear = way == Vec3();
}

bool SightLine::MayMeet(Vec3 center, float radius) const {
    if (isClear) return false;
    const float share = Clamp01(Dot(center - from, way) / way.SquaredLength());
    return Distance(center, from + way * share) < radius + wholeFrom;
}

float SightLine::ShareOf(const PartData& part, float scale) const {
    const Matrix toLocal = PlaceOf(part).Inverse();
    const Vec3 start = toLocal.Point(from), end = toLocal.Point(from + way);
    const auto distanceAt = [&](float share) {
        const Vec3 point = Lerp(start, end, share);
        return Distance(point, ClosestPoint(part, point));
    };
    // Along a line the distance to a box falls and rises once.
    float low = 0, high = 1;
    for (int i = 0; i < 12; ++i) {
        const float first = Lerp(low, high, 1 / 3.0f), second = Lerp(low, high, 2 / 3.0f);
        distanceAt(first) <= distanceAt(second) ? high = second : low = first;
    }
    const float distance = distanceAt((low + high) / 2) * scale;
    return Clamp01((distance - goneFrom) / (wholeFrom - goneFrom));
}

float SightLine::ShareOf(const ModelInstance& model) const {
    constexpr float largest = 1.3f;                 // m, of people and what they hold
    constexpr float nearGone = 0.8f, whole = 1.8f;  // m, on the map
    const Vec3 center = model.Center();
    const float radius = model.Radius();
    if (hollowLayers >> model.layer & 1) return ShareFromInside(model);
    if (!hasSubject || radius > largest) return 1;
    if (Distance(center, subject) < subjectSize) return subjectShare;
    if (isClear || Distance(center, from) > radius + whole) return 1;
    return Clamp01(((center - from).Flat().Length() - nearGone) / (whole - nearGone));
}

float SightLine::ShareFromInside(const ModelInstance& model) const {
    constexpr float gone = 0.1f, whole = 0.4f;  // m from its outline
    if (Distance(model.Center(), from) > model.Radius() + whole) return 1;
    const Vec3 eye = model.Place().Inverse().Point(from);
    const float distance = Distance(eye, model.GetModel().bounds.ClosestPoint(eye)) * model.Scale();
    return Clamp01((distance - gone) / (whole - gone));
}

}  // namespace engine
