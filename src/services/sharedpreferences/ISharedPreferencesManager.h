#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::SharedPreferences {

/// What the player has allowed to be done with his data.
class ISharedPreferencesManager : public virtual IBean {
public:
    /// He is in a region where he is asked. Elsewhere the answers below count for nothing.
    virtual bool IsEuropeanUser() const = 0;
    virtual std::vector<std::string> GetNonIabVendorConsents() const = 0;  ///< numbers of partners
    virtual bool GetPurposeConsent(int purposeId) const = 0;               ///< from 1 on
};

}  // namespace Vontra::Zan::Global::SharedPreferences

namespace Vontra {
using namespace Zan::Global::SharedPreferences;
}
