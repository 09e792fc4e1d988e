#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/objects/Object.h"
#include "services/sound/ISoundManager.h"
#include "vehicles/car/GearEngineSoundSettings.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
struct CarInfo;

/// What one hears of the car that the player drives: its engine, gear by gear, and its tyres.
class CarSounds {
public:
    void Start(const CarInfo& info, const Object& newSource);
    void Process(const CarVehicleParent& car, float delta);
    void Stop();

private:
    void PlayEngine(const CarVehicleParent& car, float delta);
    void PlayTyres(float screech, float delta);

    Inject<ISoundManager> soundManager;
    const CarInfo* info = nullptr;
    Ref<const Object> source;
    int engineSoundID = ISoundManager::NoPlayback, screechSoundID = ISoundManager::NoPlayback;
    int curGear = -1;
    float curEnginePitch = 1, curEngineVolume = 1, curScreechPitch = 0, curScreechVolume = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle
