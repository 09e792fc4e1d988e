#include <algorithm>

#include "core/Manager.h"
#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Mascots {

class MascotManager final : public Component, public virtual IMascotManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    std::vector<const MascotInfo*> mascotInfos;

    void PostResolved() override { mascotInfos = databaseManager->GetAllInfoByType<MascotInfo>(); }

    const MascotInfo* GetMascotInfo(const std::string& mascotName) const override {
        return databaseManager->FindInfo<MascotInfo>(mascotName);
    }
    std::vector<const MascotInfo*> GetMascotInfos() const override { return mascotInfos; }
    const MascotInfo* GetMascotInfoForMechanic(const std::string& mechanicName) const override {
        const auto found = std::ranges::find(mascotInfos, mechanicName, &MascotInfo::mechanicName);
        return found == mascotInfos.end() ? nullptr : *found;
    }
    bool IsMascotSecret(const std::string& mascotName) const override {
        return databaseManager->GetInfo<MascotInfo>(mascotName).mascotType == MascotType::Secret;
    }
};

}  // namespace Vontra::Zan::Global::Mascots
