/*
 * Writes the application's version, as the device reports it, into a text label once the injected
 * device can be used; without a label it does nothing.
 */
#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/platform/device/Device.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Common::Version {

/// Tells the player which version he plays.
class VersionDisplay final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<Device> device;

    Ref<Text> FIELD(versionLabel);

    void PostResolved() override {
        if (versionLabel) versionLabel->SetText(device->Application().version);
    }
};

}  // namespace Vontra::Zan::Common::Version
