#include "core/Manager.h"
#include "progression/gacha/IGachaManager.h"

namespace Vontra::StandIns {

/// Chance gives nothing yet.
class GachaManager final : public Component, public virtual IGachaManager {
    COMPONENT()

    std::optional<GachaRewards> GetReward(const std::string&) override { return {}; }
};

}  // namespace Vontra::StandIns
