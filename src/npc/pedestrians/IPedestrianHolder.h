#pragma once

#include <memory>
#include <vector>

#include "npc/NPCStatus.h"
#include "npc/pedestrians/PedestrianController.h"
#include "npc/presenters/DummyNPCPresenter.h"

namespace Vontra::Zan::Mission::Pedestrian {

/// One person on the pavement.
struct PedestrianContainer {
    std::shared_ptr<NPCStatus> Status;
    Ref<NPC::DummyNPCPresenter> Presenter;
    Ref<Object> NPCModelInstance;
    std::unique_ptr<PedestrianController> Controller;
    bool IsGuard = false;   ///< stands
    std::string SpawnArea;  ///< where he belongs
    bool RemovableInActiveSector = true;

    Vec3 Position() const { return Presenter->Pose().Position(); }
};

/// The people on the pavements, to the beans that share the work.
class IPedestrianHolder : public virtual IBean {
public:
    virtual const std::vector<std::unique_ptr<PedestrianContainer>>& All() const = 0;  ///< who came first comes first
    virtual PedestrianContainer* Find(int id) const = 0;                               ///< or null
    /// Someone who walks from that place to the road point, and on from there.
    virtual void SpawnWalker(const std::string& npcName, Vec3 place, const RoadSystem::RoadPoint& next) = 0;
    virtual void SpawnGuard(const std::string& npcName, const RoadSystem::RoadPoint& post) = 0;
    virtual void Remove(int id) = 0;
};

}  // namespace Vontra::Zan::Mission::Pedestrian
