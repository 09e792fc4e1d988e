#pragma once

#include <optional>
#include <vector>

#include "core/Names.h"
#include "engine/objects/Object.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::NPC {
struct NPCInfo;
}

namespace Vontra::Zan::Mission::Pedestrian {

/// What someone on the pavement sees before him, and where he could pass it.
class PedestrianSight {
public:
    struct Layers {
        LayerMask ground;     ///< what he stands on
        LayerMask obstacles;  ///< what he walks round
        LayerMask signals;    ///< of that, what goes by itself: it is worth a longer wait
        LayerMask things;     ///< of that, what he looks for on the whole way to the next point
    };

    PedestrianSight(const Queries& queries, const Layers& layers, const Object& body, const NPC::NPCInfo& info)
        : queries(queries), layers(layers), body(body), info(info) {}

    float heldUp = 0;  ///< s, by others: he makes himself thin, and at last squeezes through

    /// The layers of what is in his way there, if anything is.
    LayerMask ObstaclesAhead(Vec3 target) const;
    LayerMask People() const;  ///< he is one of them
    /// Also when others wait before him.
    bool IsRed(Vec3 target) const;
    bool ComesSomeone(Vec3 target) const;

    /// Beside what is in his way there, on the same pavement.
    std::optional<Vec3> PlaceAside(Vec3 target) const;
    /// From which the way there is free, however far from the straight one.
    std::optional<Vec3> PlaceRound(Vec3 target) const;
    /// Nothing stands between him and that place.
    bool IsFree(Vec3 target) const { return IsFree(body.Pose().Position(), target, layers.things); }
    std::optional<Vec3> GroundAt(Vec3 place) const;

private:
    bool Squeezes() const;
    bool IsFree(Vec3 from, Vec3 to, LayerMask things) const;
    bool IsPostBeforeHim(Vec3 target) const;
    std::vector<Collider*> WhatHeStandsIn() const;
    Quat LookTo(Vec3 target) const;
    Box Ahead(Vec3 target) const;
    Box Lane(Quat look) const;

    const Queries& queries;
    const Layers layers;
    const Object& body;
    const NPC::NPCInfo& info;
};

}  // namespace Vontra::Zan::Mission::Pedestrian
