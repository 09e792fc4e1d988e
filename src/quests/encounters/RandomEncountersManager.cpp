#include <memory>

#include "core/Manager.h"
#include "core/container/BindoraContext.h"
#include "engine/math/Random.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "quests/encounters/BaseRandomEncounterController.h"
#include "quests/encounters/IRandomEncountersManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "traffic/cars/IParkedCarSender.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// Lets something happen to the player every few minutes, as long as he has no quest.
class RandomEncountersManager final : public Component,
                                      public virtual IRandomEncountersManager,
                                      public virtual IPedestrianSender,
                                      public virtual IParkedCarSender,
                                      public virtual IFactReceiver,
                                      public virtual IPostResolved {
    COMPONENT()

    RangedFloat FIELD(idleTimeRange, {90, 240}, "s", {0, 1e6});

    Inject<BindoraContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<IQuestManager> questManager;
    Inject<Random> random;

    static constexpr double Never = -1;

    std::vector<const BaseRandomEncounterInfo*> encounterInfos;
    std::unique_ptr<BaseRandomEncounterController> currentController;
    double idleUntil = Never;  // s of game time

    void PostResolved() override { encounterInfos = databaseManager->GetAllInfoByType<BaseRandomEncounterInfo>(); }

    void OnFrame() override {
        if (currentController) {
            if (!currentController->IsActual()) End();
        } else if (questManager->IsQuestActive()) {
            idleUntil = Never;
        } else if (idleUntil == Never) {
            idleUntil = GetTime().Now() + idleTimeRange.Random(*random);
        } else if (GetTime().Now() > idleUntil) {
            idleUntil = Never;
            BeginAny(random->Share());
        }
    }
    void OnStep() override {
        if (currentController && currentController->IsActual()) currentController->ProcessFixedUpdate();
    }

    void BeginAny(float thrown) {
        for (const BaseRandomEncounterInfo* const info : encounterInfos) {
            if (info->chanceToActivate.InRange(thrown)) return Begin(*info);
        }
    }
    void Begin(const BaseRandomEncounterInfo& info) {
        currentController = Make(info);
        currentController->Init(info);
    }
    void BeginEncounter(const std::string& name) override {
        if (currentController) End();
        Begin(databaseManager->GetInfo<BaseRandomEncounterInfo>(name));
    }
    bool IsEncounterRunning() const override { return currentController != nullptr; }
    std::optional<Vec3> GetEncounterPosition() const override {
        return currentController ? currentController->FindPosition() : std::nullopt;
    }
    std::unique_ptr<BaseRandomEncounterController> Make(const BaseRandomEncounterInfo& info) const {
        const Class* const type = Class::Find(info.controllerType);
        std::unique_ptr<Described> made(type && !type->IsAbstract() ? type->Create() : nullptr);
        auto* const controller = dynamic_cast<BaseRandomEncounterController*>(made.get());
        if (!controller) throw std::logic_error(info.GetName() + ": " + info.controllerType + " runs no encounter");
        context->InjectFields(*made);
        made.release();
        return std::unique_ptr<BaseRandomEncounterController>(controller);
    }
    void End() {
        currentController->DeInit();
        currentController.reset();
    }

    int Order() const override { return 0; }
    std::string NeedSpawnPedestrian(int sector, Vec3 position) override {
        return currentController ? currentController->NeedSpawnSpecificPedestrian(sector, position) : "";
    }
    const CarForSpawn* NeedSpawnSpecificTrafficCar() override {
        return currentController ? currentController->NeedSpawnSpecificTrafficCar() : nullptr;
    }
    void ReceiveEvent(const Fact& fact) override {
        if (currentController) currentController->ReceiveEvent(fact);
    }
};

}  // namespace Vontra::Zan::Mission::RandomEncounters
