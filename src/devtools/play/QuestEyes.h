#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Names.h"
#include "devtools/duel/FightingHands.h"
#include "devtools/play/QuestNeighbours.h"
#include "engine/objects/Object.h"
#include "engine/physics/LayerMask.h"

namespace Vontra::Zan::Mission::Duel {

/// What someone sees who plays a quest: the marks on his screen, the circle on his map, and what he can aim at.
class QuestEyes {
public:
    /// `covers`: what he can't see through.
    QuestEyes(World& world, const QuestNeighbours& neighbours, LayerMask covers)
        : world(world), around(neighbours), covers(covers) {}

    std::vector<Vec3> AllMarked(const std::string& type) const;
    /// The nearest one. Without a type: where he has to go.
    std::optional<Vec3> Marked(const std::string& type = "") const { return Nearest(AllMarked(type)); }
    /// The circle on his map that he has to keep to.
    std::optional<FightingHands::Circle> Zone();
    /// In sight.
    std::optional<Vec3> JumpPad();

    /// Of a lamp on a roof he sees the upper end only.
    Vec3 PartInSight(Vec3 thing) const;
    bool IsCovered(Vec3 part) const;
    /// Turns his view to it. Degrees that were missing.
    float AimError(Vec3 thing) const;

private:
    std::optional<Vec3> Nearest(const std::vector<Vec3>& places) const;
    Object* FindDisc() const;
    bool IsDue(double& next) const;

    World& world;
    const QuestNeighbours& around;
    const LayerMask covers;
    Ref<Object> disc;  // of the circle on his map
    std::optional<Vec3> jumpPad;
    double nextZoneLook = 0, nextPadLook = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Duel
