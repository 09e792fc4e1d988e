#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Mascots {

struct MascotInfo;

/// All who sell things. Who isn't there is null.
class IMascotManager : public virtual IBean {
public:
    virtual const MascotInfo* GetMascotInfo(const std::string& mascotName) const = 0;
    virtual std::vector<const MascotInfo*> GetMascotInfos() const = 0;
    virtual const MascotInfo* GetMascotInfoForMechanic(const std::string& mechanicName) const = 0;
    virtual bool IsMascotSecret(const std::string& mascotName) const = 0;
};

}  // namespace Vontra::Zan::Global::Mascots

namespace Vontra {
using namespace Zan::Global::Mascots;
}
