#include "core/Manager.h"
#include "services/light/LocationLightsHelper.h"
#include "services/loadscene/ILoadSceneManager.h"

namespace Vontra::Zan::Global::Light {

class LightManager final : public Component, public virtual ILightManager, public virtual IPostResolved {
    COMPONENT()

    Inject<ILoadSceneManager> loadSceneManager;

    std::vector<Ref<ILight>> lights;
    LightType currentLightType = LightType::None;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&LightManager::OnSceneLoad>(this));
        SwitchLight(loadSceneManager->IsAnyMissionSceneLoaded() ? LightType::Location : LightType::Menu);
    }

    void RegisterLight(ILight& light) override {
        std::erase_if(lights, [](const Ref<ILight>& each) { return !each; });
        lights.emplace_back(&light);
        Toggle(light);
    }

    void SwitchLight(LightType lightType) override {
        if (lightType == currentLightType) return;
        currentLightType = lightType;
        for (const Ref<ILight>& light : lights) {
            if (light) Toggle(*light);
        }
    }
    LightType GetCurrentLightType() const override { return currentLightType; }

    void Toggle(ILight& light) const { light.ToggleLight(light.GetLightType() == currentLightType); }

    void OnSceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        if (!container || container->sceneType != SceneType::Location) return;
        for (const Object* root : parameters.scene->Roots()) {
            ForEachComponent<LocationLightsHelper>(*root, Inactive::Included,
                                                   [&](ILight& each) { RegisterLight(each); });
        }
    }
};

}  // namespace Vontra::Zan::Global::Light
