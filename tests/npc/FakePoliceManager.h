#pragma once

#include "engine/base/Tracked.h"
#include "npc/police/IPoliceManager.h"

namespace Vontra {

/// Police that nobody calls.
class FakePoliceManager : public Tracked, public virtual IPoliceManager {
public:
    int CurrentCriminalStars() const override { return 0; }
    int MaxCriminalStars() const override { return 5; }
    int CurrentCriminalPoints() const override { return 0; }
    int MaxCriminalPoints() const override { return 0; }
    void ChangeCriminalPoints(int) override {}
    void ResetCriminalPoints() override {}
    void ToggleFreezeCriminalPoints(bool) override {}
    bool IsCriminalPointsFreezed() const override { return false; }
    void PlayerCreateCriminal(Criminal, int, Vec3) override {}
    Vec3 SearchCriminalPosition() const override { return {}; }
    bool PlayerInSearchRadius() const override { return false; }
    bool IsIDCop(int) const override { return false; }
    const CarForSpawn* NeedSpawnPoliceCar() override { return nullptr; }
    const std::string* NeedSpawnPolicePedestrian() override { return nullptr; }
    const CarForSpawn* NeedSpawnPoliceHelicopter() override { return nullptr; }
    const CarForSpawn* NeedSpawnPoliceTank() override { return nullptr; }
};

}  // namespace Vontra
