/*
 * Describes one fixed quality. Its limits are constants, and choosing a configuration changes none
 * of them.
 */
#include "core/Manager.h"
#include "ui/options/IQualityManager.h"

namespace Vontra::StandIns {

/// There is one quality: one sees as far as the hills.
class QualityManager final : public Component, public virtual IQualityManager {
    COMPONENT()

    int GetConfigsCount() const override { return 1; }
    // With a count of 1, index 0 is the only one there is, and SetConfig leaves it at that
    // whatever it is given.
    int GetCurrentConfigIndex() const override { return 0; }
    void SetConfig(int) override {}
    std::vector<std::string> GetAvailableConfigsName() const override { return {}; }
    float GetMaxFarClipPlane() const override { return 1500; }
    int GetMaxParkingCarCount() const override { return 32; }
    bool BloomIsEnabled() const override { return true; }
    std::string GetCurrentQualityAnalyticId() const override { return {}; }
};

}  // namespace Vontra::StandIns
