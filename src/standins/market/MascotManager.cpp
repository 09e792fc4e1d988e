/*
 * Answers as an empty catalogue would: no mascot is found by name or mechanic, and the list of all
 * has no entries.
 */
#include "core/Manager.h"
#include "market/mascots/IMascotManager.h"

namespace Vontra::StandIns {

/// Nobody sells anything yet.
class MascotManager final : public Component, public virtual IMascotManager {
    COMPONENT()

    const MascotInfo* GetMascotInfo(const std::string&) const override { return nullptr; }
    std::vector<const MascotInfo*> GetMascotInfos() const override { return {}; }
    // Null for each mechanic, so the result must be checked before it is read.
    const MascotInfo* GetMascotInfoForMechanic(const std::string&) const override { return nullptr; }
    bool IsMascotSecret(const std::string&) const override { return false; }
};

}  // namespace Vontra::StandIns
