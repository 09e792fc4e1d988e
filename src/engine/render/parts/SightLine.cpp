#include "engine/render/parts/SightLine.h"

#include <cmath>

#include "engine/math/Matrix.h"
#include "engine/math/Scalar.h"
#include "engine/render/models/ModelInstance.h"

namespace engine {

namespace {

constexpr float SubjectSize = 0.9f;  // m, round its place: who leans back isn't in his own way
// m from the line. Solid things are never nearer than the ball that keeps a camera out of them.
constexpr float GoneFrom = 0.02f, WholeFrom = 0.18f;
constexpr float Veil = 0.35f;  // of vehicles and people who cover: one still sees what it is
constexpr float ThinVeil = 0.15f;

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

/// How near a straight way comes to a body that bulges nowhere inwards: along the way the distance falls and rises
/// once.
template <class ClosestPoint>
float NearestOnWay(Vec3 start, Vec3 end, ClosestPoint closest) {
    const auto distanceAt = [&](float share) {
        const Vec3 point = Lerp(start, end, share);
        return Distance(point, closest(point));
    };
    float low = 0, high = 1;
    for (int i = 0; i < 12; ++i) {
        const float first = Lerp(low, high, 1 / 3.0f), second = Lerp(low, high, 2 / 3.0f);
        distanceAt(first) <= distanceAt(second) ? high = second : low = first;
    }
    return distanceAt((low + high) / 2);
}

}  // namespace

SightLine::SightLine(Vec3 eye, std::optional<Vec3> place, float subjectShare)
    : from(eye), subject(place.value_or(eye)), hasSubject(place), subjectShare(subjectShare) {
    const Vec3 whole = subject - eye;
    way = whole.Normalized() * Max(whole.Length() - SubjectSize, 0);
    isClear = way == Vec3();
}

bool SightLine::ComesNear(Vec3 center, float radius) const {
    const float share = isClear ? 0 : Clamp01(Dot(center - from, way) / way.SquaredLength());
    return Distance(center, from + way * share) < radius;
}

bool SightLine::MayMeet(Vec3 center, float radius) const { return !isClear && ComesNear(center, radius + WholeFrom); }

bool SightLine::FadesAsWhole(const ModelInstance& model) const {
    return (slimLayers | hollowLayers) >> model.layer & 1;
}

bool SightLine::MayCover(const ModelInstance& model) const {
    return !model.Hips() && !IsCompact(model) && MayMeet(model.Center(), model.Radius()) &&
           !(hollowLayers >> model.layer & 1 && Carries(model));
}

/// Wings and rotors leave room between them.
bool SightLine::IsCompact(const ModelInstance& model) const {
    constexpr float Widest = 3.8f;  // m
    return hollowLayers >> model.layer & 1 && model.GetModel().bounds.half.x * model.Scale() <= Widest / 2;
}

/// What it looks at sits in it or stands on it. What hangs below a wing may be covered by that.
bool SightLine::Carries(const ModelInstance& model) const {
    const Bounds bounds = model.GetModel().SolidBounds();
    const Vec3 aim = model.Place().Inverse().Point(subject) - bounds.center;
    return std::fabs(aim.x) < bounds.half.x && std::fabs(aim.z) < bounds.half.z && aim.y > 0;
}

float SightLine::LeastShareOf(const ModelInstance& model) const { return hollowLayers >> model.layer & 1 ? Veil : 0; }

float SightLine::ShareOf(const PartData& part, float scale) const {
    const Matrix toLocal = PlaceOf(part).Inverse();
    const float distance = NearestOnWay(toLocal.Point(from), toLocal.Point(from + way),
                                        [&](Vec3 point) { return ClosestPoint(part, point); }) *
                           scale;
    return Clamp01((distance - GoneFrom) / (WholeFrom - GoneFrom));
}

void SightLine::Enter(const ModelInstance& model) {
    if (const Matrix* const hips = model.Hips()) {
        if (!hasSubject || IsAtSubject(hips->origin)) return;
        if (const float share = ShareOfPerson(*hips); share < 1) passers.push_back({hips->origin, share});
        return;
    }
    constexpr float Whole = 0.2f, VeilFrom = 0.8f;  // m outside its outline
    constexpr float Deepest = 0.5f;                 // m inside: it turns to glass on the way there, not at once
    if (!IsCompact(model) || !ComesNear(model.Center(), model.Radius() + Whole)) return;
    const Bounds bounds = model.GetModel().SolidBounds();
    const Matrix toLocal = model.Place().Inverse();
    const Vec3 eye = toLocal.Point(from), end = Carries(model) ? eye : toLocal.Point(from + way);
    const float deep = Min(Deepest / model.Scale(), bounds.half.x / 2);
    // From right above its roof one sees as little of him as from inside: upwards it happens before, on half the way.
    const auto stretched = [](Vec3 at) { return Vec3(at.x, at.y * 2, at.z); };
    const Bounds core{stretched(bounds.center), stretched(bounds.half) - Vec3(deep, 0, deep)};
    const float distance =
        NearestOnWay(stretched(eye), stretched(end), [&](Vec3 point) { return core.ClosestPoint(point); });
    const float clear = distance / (deep + Whole / model.Scale());
    if (clear >= 1) return;
    // A dense veil right before the eye would be fog.
    const float toEye = Distance(eye, bounds.ClosestPoint(eye)) * model.Scale();
    entered.push_back({toLocal, bounds, Lerp(Lerp(ThinVeil, Veil, Clamp01(toEye / VeilFrom)), 1.0f, clear)});
}

float SightLine::ShareOf(const ModelInstance& model) const {
    constexpr float Largest = 1.3f;  // m, of what somebody holds
    const Matrix* const hips = model.Hips();
    const Vec3 center = hips ? hips->origin : model.Center();
    float share = 1;
    if (hasSubject && (hips || model.Radius() <= Largest)) {
        share = IsAtSubject(center) ? Min(subjectShare, ShareOfTallHat(model))
                : hips              ? ShareOfPerson(*hips)
                                    : ShareOfHeld(model);
    }
    for (const Entered& each : entered) {
        if (each.bounds.Contains(each.toLocal.Point(center))) share = Min(share, each.share);
    }
    return share;
}

bool SightLine::IsAtSubject(Vec3 center) const { return (center - subject).Flat().Length() < SubjectSize; }

/// A tall hat hides those at whom he aims, unless it goes.
float SightLine::ShareOfTallHat(const ModelInstance& model) const {
    constexpr float Lowest = 1.78f;              // m, over his soles: hats are modelled where they are when he stands
    constexpr float Widest = 0.5f;               // m, beside his place, where its middle is
    constexpr float Whole = 0.16f, Gone = 0.2f;  // m in radius, for each m from the eye
    const Vec3 center = model.Center();
    if (model.GetModel().bounds.center.y < Lowest || (center - subject).Flat().Length() > Widest) return 1;
    return Clamp01((Gone - model.Radius() / Distance(center, from)) / (Gone - Whole));
}

/// The same for his body and each thing that he wears, since they share his hips.
float SightLine::ShareOfPerson(const Matrix& hips) const {
    constexpr float HalfHeight = 0.9f, Thickness = 0.2f;  // m
    const float share = ShareBeforeEye(hips.origin, HalfHeight);
    if (share == 0 || !MayMeet(hips.origin, HalfHeight + Thickness)) return share;
    const Vec3 spine = hips.up * HalfHeight;
    const auto closest = [&](Vec3 point) {
        return hips.origin + spine * Clamp(Dot(point - hips.origin, spine) / spine.SquaredLength(), -1.0f, 1.0f);
    };
    const float distance = NearestOnWay(from, from + way, closest) - Thickness;
    return Min(share, Lerp(Veil, 1.0f, Clamp01((distance - GoneFrom) / (WholeFrom - GoneFrom))));
}

/// A gun, a bag or a hat fades with whom it hangs on.
float SightLine::ShareOfHeld(const ModelInstance& model) const {
    constexpr float Reach = 1.6f;  // m, from his hips to the far end of a rifle that he aims
    for (const Passer& each : passers) {
        const float reach = Distance(model.Center(), each.hips) + model.Radius();
        if (reach < Reach && !FadesAsWhole(model)) return each.share;
    }
    return ShareBeforeEye(model.Center(), model.Radius());
}

float SightLine::ShareBeforeEye(Vec3 center, float radius) const {
    constexpr float Gone = 0.8f, Whole = 1.8f;  // m, on the map
    if (isClear || Distance(center, from) > radius + Whole) return 1;
    return Clamp01(((center - from).Flat().Length() - Gone) / (Whole - Gone));
}

}  // namespace engine
