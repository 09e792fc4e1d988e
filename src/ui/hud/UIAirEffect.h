#pragma once

#include "core/Names.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::Hud {

/// The air that rushes past who falls: its children are streaks round the middle of the picture.
class UIAirEffect final : public Component {
    COMPONENT()
public:
    void SetAlpha(float value);
    void SetNextFrameDelay(float value) { animaitonDelay = value; }  ///< s, until other streaks show

private:
    void OnStarted() override;
    void OnFrame() override;

    float alpha = 0;
    float animaitonDelay = 0;
    double nextFrameTime = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Hud
