#pragma once

#include "engine/base/Action.h"
#include "engine/base/Picture.h"

namespace engine {

/// Photographs the whole screen, widgets and all.
class Photographer {
public:
    virtual ~Photographer() = default;
    /// The next frame that is finished; the answer comes right after it. Where nothing is drawn the picture is empty.
    virtual void TakePicture(Action<void(const Picture&)> answer) = 0;
};

}  // namespace engine
