#pragma once

#include "engine/math/Quat.h"
#include "engine/objects/Template.h"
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

    Vec3 WorldPosition, Offset;  ///< m; it stands at their sum
    double LastUpdateTime = 0;   ///< s
    bool AlwaysShowDistance = false;

    Vec3 ScreenPosition;       ///< px
    int DistanceToPlayer = 0;  ///< m
    bool ScreenPosUpdated = false;

private:
    int id;
    const TargetMarkInfo* info;
};

}  // namespace Vontra::Zan::Mission::TargetMark
