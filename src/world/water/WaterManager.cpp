#include <algorithm>
#include <stdexcept>

#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/render/camera/Camera.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/water/IUnderwaterVisualEffect.h"
#include "world/water/IWaterManager.h"
#include "world/water/WaterHelper.h"

namespace Vontra::Zan::Mission::Water {

class WaterManager final : public Component, public virtual IWaterManager, public virtual IPostResolved {
    COMPONENT()

    // How deep his feet are when he ...
    float FIELD(walkOffset, 0, "m");        // wades
    float FIELD(swimOffset, 0, "m");        // swims
    float FIELD(underwaterOffset, 0, "m");  // dives
    float FIELD(getOutOffset, 0, "m");
    Color FIELD(underwaterCameraBackgroundColor, {0, 0, 0, 0});

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICameraManager> cameraManager;
    Inject<IUnderwaterVisualEffect> underwaterVisualEffect;

    struct Area {
        Bounds bounds;
        Ref<Scene> scene;  // that it goes with, if any
    };
    std::vector<Area> waterAreas;  // where two overlap, the first one counts
    std::vector<WaterObject> waterObjects;
    bool currentUnderwaterEffectStatus = false;

    void PostResolved() override {
        if (walkOffset > swimOffset || swimOffset > underwaterOffset) {
            throw std::runtime_error("WaterManager: incorrect offset parameters");
        }
        loadSceneManager->AddListener<LoadSceneEvent>(On<&WaterManager::OnSceneLoad>(this));
        loadSceneManager->AddListener<BeforeUnloadSceneEvent>(On<&WaterManager::OnSceneUnload>(this));
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer) return;
        if (parameters.sceneContainer->sceneType == SceneType::SubLocation) return AddPools(parameters.scene);
        if (parameters.sceneContainer->sceneType != SceneType::Location) return;
        const auto* const helper = FindComponentAnywhere<WaterHelper>(GetWorld(), Inactive::Included);
        if (!helper) return;
        for (const Bounds& box : helper->GetBoxes()) AddBounds(box);
        waterObjects = helper->GetWaterObjects();
        ShowObjects(WaterObjectType::TopWater);
    }
    void AddPools(Scene* scene) {
        if (!scene) return;
        for (const Object* root : scene->Roots()) {
            ForEachComponent<WaterHelper>(*root, Inactive::Included, [&](const WaterHelper& pool) {
                for (const Bounds& box : pool.GetBoxes()) waterAreas.push_back({box, scene});
            });
        }
    }
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        std::erase_if(waterAreas, [&](const Area& each) { return each.scene && each.scene.Get() == parameters.scene; });
    }
    void ShowObjects(WaterObjectType side) {
        for (const WaterObject& each : waterObjects) {
            if (each.object) each.object->SetActive(each.Type == side);
        }
    }

    void AddBounds(const Bounds& bounds) override { waterAreas.push_back({bounds, {}}); }
    const Bounds* FindArea(Vec3 position) const {
        const auto found =
            std::ranges::find_if(waterAreas, [&](const Area& each) { return each.bounds.Contains(position); });
        return found == waterAreas.end() ? nullptr : &found->bounds;
    }
    bool IsInWater(Vec3 position) const override { return FindArea(position); }
    WaterInteraction GetWaterInteraction(Vec3 position) const override {
        const Bounds* const area = FindArea(position);
        if (!area) return {};
        const float surface = area->High().y;
        return {TypeFor(position.y, surface), surface};
    }
    WaterInteractionType TypeFor(float height, float surface) const {
        if (height <= surface - underwaterOffset) return WaterInteractionType::Underwater;
        if (height <= surface - swimOffset) return WaterInteractionType::Swiming;
        return height <= surface - walkOffset ? WaterInteractionType::Walking : WaterInteractionType::None;
    }
    float GetWorldOceanLevel() const override {
        if (waterAreas.empty()) return WaterInteraction().waterHeight;
        const auto surface = [](const Area& each) { return each.bounds.High().y; };
        return surface(*std::ranges::min_element(waterAreas, {}, surface)) - swimOffset;
    }
    float GetOutOffset() const override { return getOutOffset; }

    void ToggleUnderwaterEffect(bool status) override {
        if (std::exchange(currentUnderwaterEffectStatus, status) == status) return;
        ShowObjects(status ? WaterObjectType::UnderWater : WaterObjectType::TopWater);
        if (status) cameraManager->SetBackgroundColor(underwaterCameraBackgroundColor);
        cameraManager->SetClearFlags(status ? ClearFlags::Color : ClearFlags::SkyBox);
        underwaterVisualEffect->ToggleUnderwaterEffect(status);
    }
};

}  // namespace Vontra::Zan::Mission::Water
