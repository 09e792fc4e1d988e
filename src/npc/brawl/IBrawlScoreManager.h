#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::BrawlScore {

/// What counts.
namespace BrawlActionTypes {
inline constexpr const char* PoliceCar = "Brawl/PoliceCar";  ///< also a gang's, or the army's
inline constexpr const char* CivilCar = "Brawl/CivilCar";
inline constexpr const char* PoliceHelicopter = "Brawl/PoliceHelicopter";
inline constexpr const char* PeacefulNPC = "Brawl/PeacefulNPC";
inline constexpr const char* ArmedNPC = "Brawl/ArmedNPC";
inline constexpr const char* PoliceNPC = "Brawl/PoliceNPC";
}  // namespace BrawlActionTypes

struct BrawlActionInfo {
    std::string ActionName;
    std::string ReputationArea = {};  ///< where it makes him a name; empty: nowhere
    int ReputationValue = 0;
};

/// Rewards mayhem while the police are after the player: one act after the other, and all is paid at the end.
class IBrawlScoreManager : public virtual IBean {
public:
    virtual void StopBrawl() = 0;
    virtual void OnBrawlAction(const BrawlActionInfo& info) = 0;

    virtual bool BrawlIsActive() const = 0;
    virtual float GetTimeLeft() const = 0;              ///< s, for the next act
    virtual int GetTimeToAggressiveAction() const = 0;  ///< s, that there are for each
    virtual int GetRecordScore() const = 0;
};

}  // namespace Vontra::Zan::Mission::BrawlScore

namespace Vontra {
using namespace Zan::Mission::BrawlScore;
}
