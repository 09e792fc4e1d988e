#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace engine {
class Template;
}

namespace Vontra::Zan::Global::Sound {

/// Sounds of one kind, those with the same source template, share a channel, which holds a limited number of them.
class IChannelManager : public virtual IBean {
public:
    /// Where the channel is full, the sound that will be missed least has to stop. False when none of them can go.
    virtual bool FillChannelWith(const Template& source, int soundId, Vec3 position) = 0;
    virtual void ClearChannelFrom(int soundId) = 0;
};

}  // namespace Vontra::Zan::Global::Sound
