#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::RateUs {

/// What he doesn't like.
ENUM(EventRateUs, None, Lags, ManyAds, Bugs, Other)

/// Hears what he answers. Whatever it is, the screen closes.
class IRateUsAnswers : public virtual IBean {
public:
    virtual void RateUsOnButtonClick() = 0;  ///< he likes it: that may be told to others
    virtual void SendRateUsEvent(EventRateUs reason) = 0;
    virtual void SendComment(const std::string& comment) = 0;
    virtual void RememberLaterOnButtonClick() = 0;
    virtual void CloseCommentPanel() = 0;  ///< he has no reason to give
    virtual int GetGemsReward() const = 0;
};

}  // namespace Vontra::Zan::Mission::RateUs

namespace Vontra {
using namespace Zan::Mission::RateUs;
}
