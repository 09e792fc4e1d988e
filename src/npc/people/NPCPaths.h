#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/base/Tracked.h"
#include "engine/navigation/Navigation.h"
#include "npc/people/INPCPaths.h"

namespace Vontra::Zan::Mission::NPC {

/// At most one way a frame.
class NPCPaths final : public INPCPaths {
public:
    void AsyncGetPathToTarget(NPCController& controller, Vec3 targetPoint) override;
    bool IsWayFree(Vec3 from, Vec3 to) const override;
    void Cancel(const NPCController& controller);
    void Process();

private:
    struct PathRequest {
        Ref<NPCController> controller;
        Vec3 targetPoint;
    };
    Inject<Navigation> navigation;
    std::vector<PathRequest> pathRequests;  // the oldest first
};

}  // namespace Vontra::Zan::Mission::NPC
