#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "engine/audio/AudioListener.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::StandIns {

/// The camera is the player himself.
class CameraManager final : public Component, public virtual ICameraManager {
    COMPONENT()

    Inject<ISoundManager> soundManager;

    void SetCameraState(bool state) override {
        Object& player = *Owner().GetScene().Find("Player");
        player.SetActive(state);
        if (state) soundManager->SetDefaultAudioListener(FindComponent<AudioListener>(player));
    }
};

}  // namespace Vontra::StandIns
