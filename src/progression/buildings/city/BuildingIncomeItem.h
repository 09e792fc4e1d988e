#pragma once

#include "core/Manager.h"
#include "core/pool/IInitable.h"
#include "engine/animation/Animator.h"
#include "engine/render/particles/ParticleEmitter.h"

namespace Vontra::Zan::Mission::Buildings {

/// A case with what a building has earned. It opens, and vanishes.
class BuildingIncomeItem final : public Component, public virtual IInitable {
    COMPONENT()
    Ref<Animator> FIELD(caseAnimator);
    Ref<Animator> FIELD(cashAnimator);
    Ref<ParticleEmitter> FIELD(collectEffect);

public:
    void Collect();
    bool Collecting() const { return state != State::None; }
    bool IsCollected() const { return state == State::Collected; }

private:
    enum class State { None, Collecting, Delaying, Collected };

    void Init() override;
    void DeInit() override {}
    void OnFrame() override;

    State state{};
    double nextStateTime = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Buildings
