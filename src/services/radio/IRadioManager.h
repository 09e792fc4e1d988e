#pragma once

#include "core/container/Bean.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace Vontra::Zan::Global::Sound::Radio {

/// The radio of whatever the player drives. Its stations go on while nobody listens.
class IRadioManager : public virtual IBean {
public:
    /// Turned on, it plays some station or other.
    virtual void SetActiveRadio(bool status) = 0;
    /// The one before when `nextStation` is false. Does nothing while the radio is off.
    virtual void SwitchStation(bool nextStation) = 0;
    /// Shows the station that is on.
    virtual void FillContentForRadioView(Image& radioIcon, Text& radioName) const = 0;
};

}  // namespace Vontra::Zan::Global::Sound::Radio

namespace Vontra {
using Zan::Global::Sound::Radio::IRadioManager;
}
