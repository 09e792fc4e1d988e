#include "movement/fly/WornJetpack.h"

#include <utility>

#include "engine/objects/Search.h"
#include "movement/fly/JetpackModelHelper.h"
#include "player/presenters/PlayerModelHelper.h"

namespace Vontra::Zan::Mission::Actor::FlyActor {

void WornJetpack::PutOn(const Player::PlayerModelHelper& body, const Template& spare) {
    TakeOff();
    Object* const back = body.GetPlaceholder(ClothesSlot::BackPack);
    if (!back) return;
    jetpack = FindComponentBelow<JetpackModelHelper>(*back);
    if (!jetpack && spare) {
        for (Object* const each : back->Children()) {
            if (each->IsActive()) putAway.emplace_back(each);
        }
        for (const Ref<Object>& each : putAway) each->SetActive(false);
        lent = &spare.Copy(*back, {}, {});
        jetpack = FindComponentBelow<JetpackModelHelper>(*lent);
    }
    if (!jetpack) return;
    jetpack->GetAnimator().SetTrigger("Open");
    for (const Ref<Object>& point : jetpack->particlePoints) {
        vfxManager->PlayEffect(flames.emplace_back(VisualEffectType::JetpackEngine, point.Get()));
    }
    sound = soundManager->Play("Power/Jetpack", jetpack->Owner());
}

void WornJetpack::TakeOff() {
    for (const ParentedVFXParameters& flame : std::exchange(flames, {})) vfxManager->StopEffect(flame);
    soundManager->Stop(std::exchange(sound, ISoundManager::NoPlayback));
    if (jetpack) jetpack->GetAnimator().SetTrigger("Close");
    if (lent) lent->Destroy();
    for (const Ref<Object>& each : std::exchange(putAway, {})) {
        if (each) each->SetActive(true);
    }
    jetpack = {};
}

}  // namespace Vontra::Zan::Mission::Actor::FlyActor
