#pragma once

#include <optional>
#include <string>

#include "engine/data/Class.h"
#include "engine/math/Vec3.h"
#include "quests/encounters/RandomEncounterInfo.h"
#include "services/factmanager/Fact.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// Runs an encounter from the moment it is possible until it is over. Its neighbours come by Inject, as those of a
/// manager do.
class BaseRandomEncounterController : public Described {
public:
    virtual void Init(const BaseRandomEncounterInfo& info) = 0;
    /// Takes away whom it has brought, unless he is needed elsewhere.
    virtual void DeInit() = 0;
    virtual void ProcessFixedUpdate() = 0;
    virtual bool IsActual() const = 0;
    virtual void ReceiveEvent(const Fact& fact) = 0;
    /// Of whom or what the player is to meet; nothing until it is in the city.
    virtual std::optional<Vec3> FindPosition() const = 0;

    // Who is to come next; the city chooses where there is no answer.
    virtual const CarForSpawn* NeedSpawnSpecificTrafficCar() { return nullptr; }
    virtual std::string NeedSpawnSpecificPedestrian(int /*sector*/, Vec3 /*position*/) { return {}; }
};

}  // namespace Vontra::Zan::Mission::RandomEncounters
