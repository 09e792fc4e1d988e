#pragma once

#include "engine/math/Quat.h"
#include "engine/objects/Template.h"
#include "engine/objects/Time.h"
#include "services/content/IInfo.h"
#include "world/map/MapIconType.h"

namespace Vontra::Zan::Mission::TargetMark {

/// A kind of mark.
struct TargetMarkInfo : IInfo {
    RECORD()
    Map::MapIconType FIELD(mapIconType);  ///< None: it isn't on the map
    Template FIELD(targetMarkObjectPrefab);
};

/// One mark, as whoever set it wants it.
class TargetMarkContainer {
public:
    TargetMarkContainer(int id, const TargetMarkInfo& info) : id(id), info(&info) {}

    int ID() const { return id; }
    const std::string& MarkName() const { return info->GetName(); }
    const TargetMarkInfo& Info() const { return *info; }

    /// What it stands on is there now, or was there before the current physics step.
    void MoveTo(Vec3 position, const Time& time) {
        const int passed = time.Steps() - step;
        if (passed > 0) way = (position - WorldPosition) / static_cast<float>(passed);
        if (step < 0 || way.Length() > LongestWay) way = {};
        WorldPosition = position;
        step = time.Steps();
        isAhead = !time.InStep();
    }
    /// Where that is drawn: on its way between two steps.
    Vec3 SeenPosition(const Time& time) const {
        return WorldPosition + way * (isAhead ? time.StepShare() - 1 : time.StepShare());
    }

    Vec3 WorldPosition, Offset;  ///< m; it stands at their sum
    double LastUpdateTime = 0;   ///< s
    bool AlwaysShowDistance = false;

    Vec3 ScreenPosition;       ///< px
    int DistanceToPlayer = 0;  ///< m
    bool ScreenPosUpdated = false;

private:
    static constexpr float LongestWay = 2;  // m in a step; what gets farther has jumped

    int id;
    int step = -1;  // in which it was set
    bool isAhead = false;
    Vec3 way;  // m in a step
    const TargetMarkInfo* info;
};

}  // namespace Vontra::Zan::Mission::TargetMark
