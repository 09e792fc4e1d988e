#include <utility>

#include "core/Manager.h"
#include "npc/NPCInfo.h"
#include "npc/boss/IBossManager.h"
#include "npc/pedestrians/IPedestrianHolder.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "world/district/IDistrictManager.h"

namespace Vontra::Zan::Mission::Boss {

/// While a boss fights, the streets leave him to the player: nobody walks there who would join in.
class BossTruce final : public Component, public virtual IPedestrianSender {
    COMPONENT()

    static constexpr float Earshot = 100;  // m

    Inject<IBossManager> bossManager;
    Inject<IPlayerManager> playerManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IDistrictManager> districtManager;
    Inject<Pedestrian::IPedestrianHolder> pedestrians;

    bool isOn = false;

    void OnFrame() override {
        const bool isFought = bossManager->GetNearestBoss(playerManager->GetPlayerPosition()) != -1;
        if (!std::exchange(isOn, isFought) && isFought) SendFightersAway();
    }
    bool WouldJoin(const NPCInfo& info) const { return info.preferedBehaviour != NPC::NPCBehaviourType::Running; }
    void SendFightersAway() {
        std::vector<int> fighters;
        for (const auto& each : pedestrians->All()) {
            const bool isNear = Distance(each->Position(), playerManager->GetPlayerPosition()) < Earshot;
            if (isNear && !each->IsGuard && WouldJoin(*each->Status->Info)) fighters.push_back(each->Status->NPCID);
        }
        for (const int id : fighters) pedestrians->Remove(id);
    }

    int Order() const override { return 5; }
    std::string NeedSpawnPedestrian(int sector, Vec3) override {
        constexpr int Tries = 20;  // some districts have few who would run
        std::string name;
        for (int i = 0; isOn && i < Tries; ++i) {
            name = districtManager->GetPedestrianForSector(sector);
            if (name.empty() || !WouldJoin(databaseManager->GetInfo<NPCInfo>(name))) break;
        }
        return name;
    }
    int MaxGuardsCount(const std::string&, int usual) const override { return isOn ? 0 : usual; }
};

}  // namespace Vontra::Zan::Mission::Boss
