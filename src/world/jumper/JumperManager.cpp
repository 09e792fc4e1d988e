#include <algorithm>
#include <map>

#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "player/manager/IPlayerManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "world/jumper/IJumperManager.h"
#include "world/jumper/SimpleJumper.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Jumper {

class JumperManager final : public Component, public virtual IJumperManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr double ForceCooldownForID = 0.5;  // s

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<ISectorManager> sectorManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IPlayerManager> playerManager;

    struct EnteredIDInfo {
        int ID;
        double EnteredTime;  // s
    };
    using Jumpers = std::vector<Ref<SimpleJumper>>;
    std::map<int, Jumpers> sectorToContainers;
    std::vector<EnteredIDInfo> lastEnteredIDs;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&JumperManager::OnSceneLoad>(this));
        loadSceneManager->AddListener<BeforeUnloadSceneEvent>(On<&JumperManager::OnSceneUnload>(this));
        sectorManager->AddListener<SectorActivateEvent>(On<&JumperManager::OnSectorActivate>(this));
        sectorManager->AddListener<SectorDeactivateEvent>(On<&JumperManager::OnSectorDeactivate>(this));
    }

    void OnSceneLoad(const SceneEventParametrs& parameters) { AddJumpers(JumpersOf(parameters)); }
    void OnSceneUnload(const SceneEventParametrs& parameters) { RemoveJumpers(JumpersOf(parameters)); }
    static Jumpers JumpersOf(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        const bool hasThem =
            !container || container->sceneType == SceneType::SubLocation || container->sceneType == SceneType::Location;
        if (!parameters.scene || !hasThem) return {};
        for (Object* root : parameters.scene->Roots()) {
            if (auto* const helper = FindComponent<JumperHelper>(*root)) return helper->GetAllObjects();
        }
        return {};
    }

    void AddJumpers(const Jumpers& jumpers) override {
        const std::vector<int> active = sectorManager->GetAllActiveSectors();
        for (const Ref<SimpleJumper>& jumper : jumpers) {
            if (!jumper) continue;
            const int sector = sectorManager->FindSector(jumper->Pose().Position());
            sectorToContainers[sector].push_back(jumper);
            jumper->Init(*this, *vfxManager);
            jumper->ToggleJumper(std::ranges::find(active, sector) != active.end());
        }
    }
    void RemoveJumpers(const Jumpers& jumpers) override {
        for (const Ref<SimpleJumper>& jumper : jumpers) {
            if (!jumper) continue;
            jumper->ToggleJumper(false);
            for (auto& [sector, here] : sectorToContainers) std::erase(here, jumper);
        }
    }
    void OnSectorActivate(const SectorEventParametrs& parameters) { Toggle(parameters.Sectors, true); }
    void OnSectorDeactivate(const SectorEventParametrs& parameters) { Toggle(parameters.Sectors, false); }
    void Toggle(const std::vector<int>& sectors, bool status) {
        for (const int sector : sectors) {
            const auto found = sectorToContainers.find(sector);
            if (found == sectorToContainers.end()) continue;
            for (const Ref<SimpleJumper>& jumper : found->second) {
                if (jumper) jumper->ToggleJumper(status);
            }
        }
    }

    void JumperTriggerEnter(SimpleJumper& jumper, Collider& col) override {
        const Vec3 force =
            jumper.Pose().DirectionToWorld(jumper.GetForceDirection()).Normalized() * jumper.GetForceMultipler();
        const int id = EntityIdOf(col);
        if (id >= 0) {
            if (std::ranges::find(lastEnteredIDs, id, &EnteredIDInfo::ID) != lastEnteredIDs.end()) return;
            universalDialer->Dial<IJumperReactableManager>(id).ApplyJumperForce(id, force);
            lastEnteredIDs.push_back({id, GetTime().Now()});
            if (playerManager->IsContainsID(id) || playerManager->IsCarIDPlayer(id, false)) {
                achievementManager->SendEvent(AchievementType::UseJumper, 1);
            }
        } else if (Body* const body = col.GetBody()) {
            body->AddForce(force, ForceMode::VelocityChange);
        } else {
            return;
        }
        soundManager->Play(jumper.GetJumpSound(), jumper.Pose().Position());
    }

    void OnStep() override {
        std::erase_if(lastEnteredIDs, [now = GetTime().Now()](const EnteredIDInfo& entered) {
            return now - entered.EnteredTime > ForceCooldownForID;
        });
    }
};

}  // namespace Vontra::Zan::Mission::Jumper
