#pragma once

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <set>

#include "engine/animation/Animators.h"
#include "engine/data/Files.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/render/Graphics.h"
#include "tests/engine/platform/TestFolder.h"
#include "world/city/CityPlan.h"

/// All of the city at once, as solid as it is for the player.
struct SolidCity {
    struct Data : engine::Files {
        Data() : Files(GAME_DATA) {
            for (const auto& pack : std::filesystem::directory_iterator(GAME_DATA "/packs"))
                Mount(pack.path().string());
        }
    };

    const Data files;
    const TestFolder folder;
    engine::World world{files};
    const engine::Asset<Vontra::CityPlan> plan = world.GetAssets().Get<Vontra::CityPlan>("Plan");
    engine::Physics& physics;
    const engine::LayerMask ground{0, 1}, standing{0, 3}, obstacles{0, 1, 3};  // of World, Ground and Prop

    SolidCity() : physics(AddSystems()) {
        world.GetScenes().LoadNow("MainLocation", engine::LoadMode::Single);
        std::set<std::string> scenes;
        for (const auto& [name, quarter] : plan->quarters) scenes.insert(quarter.scene);
        scenes.erase("MainLocation");
        for (const std::string& scene : scenes) {
            world.GetScenes().Active().Find("SubLocations/" + scene)->SetActive(false);  // its plain copy
            world.GetScenes().LoadNow(scene, engine::LoadMode::Additive);
        }
    }
    template <class T>
    std::vector<T*> All() const {
        std::vector<T*> all;
        for (const engine::Object* root : engine::AllRoots(world))
            std::ranges::copy(engine::ComponentsBelow<T>(*root), std::back_inserter(all));
        return all;
    }
    engine::Physics& AddSystems() {
        world.AddSystem<engine::Graphics>(files, world.GetTime(), nullptr);
        world.AddSystem<engine::SimulatedDevice>(engine::ApplicationInfo(), folder.path);
        world.AddSystem<engine::Navigation>();
        world.AddSystem<engine::Animators>();
        return world.AddSystem<engine::Physics>();
    }
};
