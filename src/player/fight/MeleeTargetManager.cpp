#include "core/Manager.h"
#include "npc/IFightTargets.h"
#include "player/fight/IMeleeTargetManager.h"

namespace Vontra::Zan::Mission::Player {

class MeleeTargetManager final : public Component, public virtual IMeleeTargetManager {
    COMPONENT()

    InjectAll<IFightTargets> managers;

    std::vector<int> GetTargetsInRange(Vec3 position, float distance) const override {
        std::vector<int> targets;
        for (const IFightTargets& manager : managers) {
            for (const IFightTargets::Target& target : manager.GetPresentersForFight()) {
                if (Distance(target.transform->Pose().Position(), position) <= distance) targets.push_back(target.id);
            }
        }
        return targets;
    }
    Object* GetTargetTransform(int id) const override {
        for (const IFightTargets& manager : managers) {
            for (const IFightTargets::Target& target : manager.GetPresentersForFight()) {
                if (target.id == id) return target.transform;
            }
        }
        return nullptr;
    }
};

}  // namespace Vontra::Zan::Mission::Player
