#include "core/Manager.h"
#include "npc/police/IPoliceManager.h"
#include "world/camp/ICampManager.h"

namespace Vontra::StandIns {

/// Nobody watches over the city yet, and no gang has a camp.
class Police final : public Component, public virtual IPoliceManager, public virtual ICampManager {
    COMPONENT()

    int CurrentCriminalStars() const override { return 0; }
    int MaxCriminalStars() const override { return 0; }
    void PlayerCreateCriminal(Criminal, int, Vec3) override {}
    void ResetCriminalPoints() override {}
    bool IsIDCop(int) const override { return false; }
    bool IsPlayerFightInCamp() const override { return false; }
};

}  // namespace Vontra::StandIns
