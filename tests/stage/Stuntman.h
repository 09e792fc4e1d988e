#pragma once

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Ragdoll.h"

/// Falls when something hits him hard, and gets up when he has lain still for a second.
class Stuntman final : public engine::Component, public engine::ContactReceiver {
    COMPONENT()

    float FIELD(bears, 3, "m/s");

    double stillSince = 0;

    engine::Ragdoll& Limbs() { return *engine::FindComponent<engine::Ragdoll>(Owner()); }
    engine::Animator& Moves() { return *engine::FindComponent<engine::Animator>(Owner()); }
    void Play(const char* controller) {
        Moves().SetController(engine::AnimatorController(GetWorld().GetAssets(), controller));
    }

    void OnContact(const engine::Collision& collision) override {
        if (engine::Dot(collision.relativeVelocity, collision.points[0].normal) < bears) return;
        // The blow goes on to meet his limbs, not the upright body that he was until now.
        engine::Body& body = *engine::FindComponent<engine::Body>(Owner());
        body.SetVelocity(body.Velocity() - collision.impulse / body.Mass());
        Limbs().GoLimp();
        engine::FindComponent<engine::NavAgent>(Owner())->ClearPath();
        stillSince = GetTime().Now();
    }

    void OnFrame() override {
        if (Limbs().GetState() == engine::Ragdoll::State::Limp) {
            const engine::Object& hips = *Moves().Bone(engine::HumanBone::Hips);
            if (engine::FindComponent<engine::Body>(hips)->Velocity().Length() > 0.1f) stillSince = GetTime().Now();
            if (GetTime().Now() - stillSince > 1) GetUp();
        } else if (Moves().State().name.starts_with("From") && Moves().State().time > 1) {
            Play("OnFoot");
        }
    }

    void GetUp() {
        Play("StandUp");
        Moves().SetBool("StandUpFromChest", Limbs().LiesOnChest());
        Moves().SetTrigger("StandUp");
        Limbs().GetUp();
    }
};
