#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::RateUs {

/// What has to outlive the mission about the question how he likes the game. Times are unscaled, since the program's
/// start.
class IRateUsManager : public virtual IBean {
public:
    virtual bool NeedShowRateUs() const = 0;  ///< he hasn't answered yet
    virtual void SetAnswered() = 0;           ///< for good, and at once on the disk

    virtual double LastShowTime() const = 0;  ///< s; at first that of the first mission's start
    virtual void SetLastShowTime(double time) = 0;
    virtual bool HasFirstOpenRateUs() const = 0;  ///< he has been asked since the program's start
    virtual void SetFirstOpenRateUs() = 0;

    virtual int GetCompletedQuests() const = 0;  ///< since he was asked last
    virtual void SetCompletedQuests(int quests) = 0;
};

}  // namespace Vontra::Zan::Global::RateUs

namespace Vontra {
using namespace Zan::Global::RateUs;
}
