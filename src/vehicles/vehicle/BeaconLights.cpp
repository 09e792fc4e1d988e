#include "vehicles/vehicle/BeaconLights.h"

#include "engine/render/StagePart.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(BeaconLights)

namespace {

constexpr float Frequency = 0.5f;  // 1/s

}  // namespace

void PeriodicEntity::Advance(float deltaTime) { LocalTime = std::fmod(LocalTime + deltaTime * Frequency, 1.0f); }

void BeaconLights::BeaconRenderer::ProcessUpdate(float deltaTime, const Gradient& colors) {
    Advance(deltaTime);
    if (haloContainer) haloContainer->SetActive(LocalTime > 0.5f);
    if (renderer) renderer->Properties().SetColor("_Color", colors.Evaluate(LocalTime));
}

void BeaconLights::RotationGear::ProcessUpdate(float deltaTime) {
    Advance(deltaTime);
    rotationBone->Pose().SetRotation(Quat::Euler(0, LocalTime * 360, 0));
}

void BeaconLights::ProcessFixedUpdate(float deltaTime) {
    for (BeaconRenderer& each : renderers) each.ProcessUpdate(deltaTime, beaconColors);
    for (RotationGear& each : rotors) each.ProcessUpdate(deltaTime);
}

void BeaconLights::Reset() {
    for (BeaconRenderer& each : renderers) each.Reset();
    for (RotationGear& each : rotors) each.Reset();
}

}  // namespace Vontra::Zan::Mission::Vehicle
