#include "vehicles/car/CarSounds.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

static constexpr float ChangeRate = 20;  // 1/s

void CarSounds::Start(const CarInfo& newInfo, const Object& newSource) {
    info = &newInfo;
    source = &newSource;
    curGear = -1;
    curEnginePitch = curEngineVolume = 1;
}

void CarSounds::Stop() {
    soundManager->Stop(std::exchange(engineSoundID, ISoundManager::NoPlayback));
    soundManager->Stop(std::exchange(screechSoundID, ISoundManager::NoPlayback));
}

void CarSounds::Process(const CarVehicleParent& car, float delta) {
    if (!source) return;
    if (!info->GearSoundSettings.empty()) PlayEngine(car, delta);
    PlayTyres(car.GetWheelScreechAmount(), delta);
}

void CarSounds::PlayEngine(const CarVehicleParent& car, float delta) {
    const auto& gears = info->GearSoundSettings;
    const int gear = car.GetCurrentGear();
    const GearEngineSoundSettings& settings = gears[std::clamp(gear, 0, static_cast<int>(gears.size()) - 1)];
    if (std::exchange(curGear, gear) != gear) {
        soundManager->Stop(engineSoundID);
        engineSoundID = soundManager->Play(settings.Sound, *source);
    }
    const float place = Clamp01(settings.PitchCurve.Evaluate(car.GetTargetEnginePitch()));
    const float pitch = Lerp(settings.PitchMin, settings.PitchMax, place);
    curEnginePitch = Lerp(curEnginePitch, pitch, Clamp01(settings.PitchChangeSpeed * delta));
    curEngineVolume = Lerp(curEngineVolume, 0.7f * pitch + 0.3f, Clamp01(ChangeRate * delta));
    soundManager->SetPitch(engineSoundID, curEnginePitch);
    soundManager->SetVolume(engineSoundID, curEngineVolume);
}

void CarSounds::PlayTyres(float screech, float delta) {
    if (screech <= 0) return soundManager->Stop(std::exchange(screechSoundID, ISoundManager::NoPlayback));
    if (!soundManager->IsPlaying(screechSoundID)) screechSoundID = soundManager->Play(info->BrakeSound, *source);
    curScreechVolume = Lerp(curScreechVolume, 0.8f * screech, Clamp01(ChangeRate * delta));
    curScreechPitch = Lerp(curScreechPitch, 0.5f * screech + 0.5f, Clamp01(ChangeRate * delta));
    soundManager->SetVolume(screechSoundID, curScreechVolume);
    soundManager->SetPitch(screechSoundID, curScreechPitch);
}

}  // namespace Vontra::Zan::Mission::Vehicle
