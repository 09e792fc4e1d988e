#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::Gacha {

/// What came out.
struct GachaRewards {
    std::vector<Reward> FIELD(Rewards);
    std::vector<Reward> FIELD(VIPRewards);
};

/// Draws things by chance. Who has missed often is the more likely to get something good.
class IGachaManager : public virtual IBean {
public:
    /// One draw. It gives nothing to the player yet. None: nothing came, or there is no such gacha ("None").
    virtual std::optional<GachaRewards> GetReward(const std::string& gachaName) = 0;
};

}  // namespace Vontra::Zan::Global::Gacha

namespace Vontra {
using namespace Zan::Global::Gacha;
}
