#include "core/Manager.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/externalthreadexecuter/IExternalThreadExecuter.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/sound/ISoundManager.h"
#include "world/ambient/IAmbientManager.h"
#include "world/ambient/LocationAmbient.h"

namespace Vontra::Zan::Mission::Ambient {

namespace {

bool IsInside(const BoundSound& box, Vec3 place) {
    return box.Min.x < place.x && place.x < box.Max.x && box.Min.y < place.y && place.y < box.Max.y &&
           box.Min.z < place.z && place.z < box.Max.z;
}

/// Empty when there is none at all.
std::string SoundAt(const LocationAmbient& ambient, Vec3 place) {
    for (const BoundSound& box : ambient.BoundSoundList) {
        if (IsInside(box, place)) return box.SoundString;
    }
    const Quarter* const quarter = ambient.plan ? ambient.plan->QuarterAt(FromAbove(place)) : nullptr;
    if (quarter && !quarter->sound.empty()) return quarter->sound;
    const PointSound* nearest = nullptr;
    for (const PointSound& point : ambient.PointSoundList) {
        const bool isNearer =
            !nearest || (point.Position - place).SquaredLength() <= (nearest->Position - place).SquaredLength();
        if (isNearer) nearest = &point;
    }
    return nearest ? nearest->SoundString : std::string();
}

}  // namespace

class AmbientManager final : public Component, public virtual IAmbientManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float AmbientUpdateTime = 4, CrossfadeTime = 2;  // s

    Inject<ISoundManager> soundManager;
    Inject<IExternalThreadExecuter> externalThreadExecuter;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPlayerManager> playerManager;

    const LocationAmbient* ambient = nullptr;  // null until a location has loaded
    float updateTimer = 0;                     // s
    int curAmbientID = ISoundManager::NoPlayback;
    std::string curAmbientString;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&AmbientManager::OnSceneLoad>(this));
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        ambient = &databaseManager->GetInfo<LocationAmbient>(loadSceneManager->GetCurrentLocationName());
    }

    void OnFrame() override {
        if (!ambient) return;
        updateTimer -= GetTime().Delta();
        if (updateTimer > 0) return;
        updateTimer = AmbientUpdateTime;
        const Vec3 place = playerManager->GetPlayerPosition();
        externalThreadExecuter->Run(
            [this, ambient = ambient, place, current = curAmbientString](const ExecuteInfo&) -> Action<void()> {
                std::string wanted = SoundAt(*ambient, place);
                if (wanted.empty() || wanted == current) return {};
                return [this, wanted] { ChangeAmbient(wanted); };
            },
            EventContextType::Scene);
    }
    /// One that found no channel is tried again.
    void ChangeAmbient(const std::string& newSoundString) {
        const bool isPlaying = curAmbientID != ISoundManager::NoPlayback;
        curAmbientID = isPlaying ? soundManager->CrossfadeTo(curAmbientID, newSoundString, CrossfadeTime)
                                 : soundManager->Play(newSoundString);
        curAmbientString = curAmbientID == ISoundManager::NoPlayback ? std::string() : newSoundString;
    }
};

}  // namespace Vontra::Zan::Mission::Ambient
