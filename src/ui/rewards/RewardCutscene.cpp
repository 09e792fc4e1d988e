#include "ui/rewards/RewardCutscene.h"

#include <algorithm>

#include "engine/objects/Search.h"
#include "engine/objects/Templates.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/models/ModelView.h"
#include "engine/render/models/Models.h"
#include "market/preview/ShopMannequin.h"
#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Global::Rewards {

DEFINE_COMPONENT(RewardCutscene)

void RewardCutscene::OnCreated() {
    if (Object* const resting = Owner().Find("Idle")) idle = FindComponent<CutscenePlayer>(*resting);
    appearance = FindComponent<CutscenePlayer>(*Owner().Find(idle ? "Idle/Appear" : "Appear"));
    if (!modelPrefab.empty()) MakeThing();
}

void RewardCutscene::MakeThing() {
    Object& place = *appearance->Owner().Find("Thing/Place");
    thing = &GetWorld().GetTemplates().Get(modelPrefab + ":" + model).Copy(place);
    const ModelView* const view = FindComponent<ModelView>(*thing);
    if (!view || fits <= 0) return;
    // It turns on the stage, and must not reach out of the picture meanwhile.
    const Bounds bounds = GetWorld().Get<Graphics>().GetModels().Get(view->ModelName()).bounds;
    const float width = std::max(bounds.half.x, bounds.half.z) * 1.6f;
    const float height = bounds.half.y * 2 * (floats > 0 ? 1.9f : 1.7f);
    const float size = fits / std::max(width, height);
    const Vec3 middle(bounds.center.x, floats > 0 ? bounds.center.y : bounds.Low().y, bounds.center.z);
    const Quat turn = Quat::Euler(0, heading, 0);
    place.Pose().SetLocal(Vec3(0, floats, 0) - turn * (middle * size), turn, Vec3::One() * size);
}

void RewardCutscene::Play(RewardType rewardType) {
    Dress();
    SetUpSkin(rewardType);
    appearance->Play();
    appears = true;
    state = RewardCutsceneState::Appear;
}

/// Where the player's figure stands on the stage it wears what he does, and what he gets.
void RewardCutscene::Dress() {
    auto* const figure = FindComponentBelow<ShopMannequin>(Owner(), Inactive::Included);
    if (!figure) return;
    figure->Init();
    figure->DressAsPlayer(false);
    if (model.empty()) return;
    const std::string worn = "Worn:" + model;
    auto clothes = databaseManager->GetAllInfoByType<ClothesInfo>();
    std::erase_if(clothes, [&](const ClothesInfo* each) {
        return !each->riggedModelPrefab || each->riggedModelPrefab.Name() != worn;
    });
    if (!clothes.empty()) figure->DressAsPlayerWith(*clothes.front());
}

/// Who gets a skin sees it; a new thing comes as it was made.
void RewardCutscene::SetUpSkin(RewardType rewardType) {
    ISkinHelper* const skinHelper = thing ? FindComponent<ISkinHelper>(*thing) : nullptr;
    if (!skinHelper) return;
    skinManager->SetUpSkinOnModel(*skinHelper,
                                  rewardType == RewardType::Skin ? SkinChoice::Current : SkinChoice::Default);
}

void RewardCutscene::OnFrame() {
    const bool isOver = state == RewardCutsceneState::Stopped || state == RewardCutsceneState::StopRequest;
    if (isOver || appearance->IsPlaying() || (idle && idle->IsPlaying())) return;
    state = idle ? RewardCutsceneState::Idle : RewardCutsceneState::StopRequest;
    if (!idle) return;
    appears = !appears;
    (appears ? appearance : idle)->Play();
}

void RewardCutscene::SkipAppearAnim() {
    if (state == RewardCutsceneState::Appear) appearance->SetTime(appearance->Duration());
}

void RewardCutscene::Stop() {
    appearance->Stop();
    if (idle) idle->Stop();
    state = RewardCutsceneState::Stopped;
}

AudioListener* RewardCutscene::GetAudioListener() const {
    return FindComponentBelow<AudioListener>(Owner(), Inactive::Included);
}

}  // namespace Vontra::Zan::Global::Rewards
