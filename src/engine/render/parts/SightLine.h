#pragma once

#include <optional>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/render/parts/PartData.h"

namespace engine {

class ModelInstance;

/// What a camera looks at must not be covered: parts that come between fade, and so do what the camera stands in and
/// whoever walks past, with all that he wears and holds.
class SightLine {
public:
    SightLine() = default;
    /// `subject` is a place in or just above what it looks at, of which so much shows with all that it holds.
    SightLine(Vec3 eye, std::optional<Vec3> subject, float subjectShare = 1);
    /// What lies on these layers fades as a whole when it comes between or the eye comes into it, with all who sit in
    /// it, but one still sees it ...
    void LookOutOf(unsigned layers) { hollowLayers = layers; }
    /// ... if it is told of it before it is asked. So do people with what they hold.
    void Enter(const ModelInstance& model);
    /// What lies on these layers fades as a whole wherever any of it comes between.
    void LookPast(unsigned layers) { slimLayers = layers; }

    bool MayMeet(Vec3 center, float radius) const;
    bool MayCover(const ModelInstance& model) const;
    bool FadesAsWhole(const ModelInstance& model) const;
    /// How much of it shows at least while the eye isn't in it.
    float LeastShareOf(const ModelInstance& model) const;
    /// How much of the part shows, from 0 to 1. `scale` is that of its model.
    float ShareOf(const PartData& part, float scale) const;
    /// How much a whole model shows: it doesn't fill the picture.
    float ShareOf(const ModelInstance& model) const;

private:
    bool IsCompact(const ModelInstance& model) const;
    bool Carries(const ModelInstance& model) const;
    bool ComesNear(Vec3 center, float radius) const;
    bool IsAtSubject(Vec3 center) const;
    float ShareOfPerson(const Matrix& hips) const;
    float ShareOfHeld(const ModelInstance& model) const;
    float ShareBeforeEye(Vec3 center, float radius) const;
    float ShareOfTallHat(const ModelInstance& model) const;

    struct Entered {
        Matrix toLocal;
        Bounds bounds;
        float share;
    };
    std::vector<Entered> entered;
    struct Passer {
        Vec3 hips;
        float share;
    };
    std::vector<Passer> passers;
    Vec3 from, way, subject;  // m
    bool isClear = true, hasSubject = false;
    float subjectShare = 1;
    unsigned hollowLayers = 0, slimLayers = 0;
};

}  // namespace engine
