#include "world/pdo/PseudoDynamicObject.h"

#include "combat/universaldialing/CollisionEnterRouter.h"
#include "combat/universaldialing/EntityId.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/Collider.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"
#include "world/pdo/PDOSource.h"

namespace Vontra::Zan::Mission::PDOManager {

void PseudoDynamicObject::SetUpPDO(const PDONeighbours& newNeighbours) {
    neighbours.emplace(newNeighbours);
    id = neighbours->generatorId.GetUniqueID();
    initialPosition = Pose().Position();
    initialRotation = Pose().Rotation();
    Owner().SetParent(nullptr);  // hits look for the id on the root
    if (auto* const source = FindComponent<PDOSource>(Owner())) source->Init(id, Owner());
    ForEachComponent<CollisionEnterRouter>(Owner(), Inactive::Included,
                                           [this](auto& router) { router.CollisionEnterReciever = this; });
    if (pdoParts.empty()) pdoParts.emplace_back();
    for (PDOPart& part : pdoParts) {
        if (!part.MeshRenderer) part.MeshRenderer = FindComponent<ModelView>(Owner());
        baseMeshes.push_back(part.MeshRenderer ? part.MeshRenderer->ModelName() : std::string());
    }
}

void PseudoDynamicObject::SetUpRigidBody() {
    if (alreadyDynamic) return;
    alreadyDynamic = hasFallen = true;
    for (const PDOPart& part : pdoParts) {
        if (part.MeshRenderer) part.MeshRenderer->SetLightsOn(false);
        if (!part.MeshRenderer || part.MeshVariables.empty()) continue;
        const int chosen = neighbours->random.Range(0, static_cast<int>(part.MeshVariables.size()));
        part.MeshRenderer->SetModel(part.MeshVariables[chosen]);
    }
    auto& body = Owner().Add<Body>();
    body.SetMass(static_cast<float>(bodyMass));
    body.SetDamping({0.2f, 0.1f});
    rigidbodyInstance = &body;
    if (auto* const obstacle = FindComponent<NavObstacle>(Owner())) obstacle->SetEnabled(false);
    for (const PDOEffect& effect : onTurnDynamicEffects) {
        const Object& place = effect.OnTurnDynamicVFXPlace ? *effect.OnTurnDynamicVFXPlace : Owner();
        SimpleDirectedVFXParameters parameters(effect.OnTurnDynamicVFXType);
        parameters.Set(place.Pose().Position(), place.Pose().Forward());
        neighbours->vfxManager.PlayEffect(parameters);
        neighbours->soundManager.Play(effect.OnTurnDynamicSound, place.Pose().Position());
    }
    neighbours->receiver.OnPDOBecomeDynamic(*this);
}

void PseudoDynamicObject::ResetPDO() {
    if (rigidbodyInstance) rigidbodyInstance->Destroy();
    for (size_t i = 0; i < pdoParts.size(); ++i) {
        ModelView* const view = pdoParts[i].MeshRenderer.Get();
        if (!view) continue;
        if (view->ModelName() != baseMeshes[i]) view->SetModel(baseMeshes[i]);
        view->SetLightsOn(true);
    }
    if (auto* const obstacle = FindComponent<NavObstacle>(Owner())) obstacle->SetEnabled(true);
    alreadyDynamic = false;
    Pose().SetPose(initialPosition, initialRotation);
}

void PseudoDynamicObject::TogglePDO(bool status) {
    neighbours->receiver.OnTogglePDO(*this, status);
    shown = status;
    if (!status) ResetPDO();
    if (seenFromAfar) SetSolid(status);
    Owner().SetActive(status || seenFromAfar);
}

void PseudoDynamicObject::Vanish() {
    hasFallen = true;
    TogglePDO(false);
    Owner().SetActive(false);
}

void PseudoDynamicObject::SetSolid(bool status) {
    ForEachComponent<Collider>(Owner(), Inactive::Included, [status](Collider& each) { each.SetEnabled(status); });
}

void PseudoDynamicObject::CollisionEnterReceived(const Collision& collision) {
    if (!neighbours || !shown || alreadyDynamic || collision.impulse.Length() < GetStayImpulseAtMoment()) return;
    collisionEnterFilter.Send(id, EntityIdOf(collision.other), collision, neighbours->dialer);
}

}  // namespace Vontra::Zan::Mission::PDOManager
