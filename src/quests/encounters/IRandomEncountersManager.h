#pragma once

#include <optional>
#include <string>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::RandomEncounters {

/// What happens to the player between his quests, for whoever builds the game.
class IRandomEncountersManager : public virtual IBean {
public:
    /// The one with that key, in place of the one that runs.
    virtual void BeginEncounter(const std::string& name) = 0;
    virtual bool IsEncounterRunning() const = 0;
    /// Of whom or what he is to meet, once it is in the city.
    virtual std::optional<Vec3> GetEncounterPosition() const = 0;
};

}  // namespace Vontra::Zan::Mission::RandomEncounters

namespace Vontra {
using namespace Zan::Mission::RandomEncounters;
}
