#pragma once

#include <doctest/doctest.h>

#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "engine/base/Log.h"
#include "tests/TestContext.h"

/// A world with one empty scene, for containers that start as they do in the game.
struct ContainerFixture {
    engine::Files files{TEST_DATA};
    engine::World world{files};
    engine::Scene* scene = &world.GetScenes().LoadNow("Empty", engine::LoadMode::Single);
    engine::LogCapture log;

    /// An inactive object with these components.
    template <class... Components>
    engine::Object& Add(const char* name) {
        engine::Object& object = scene->Create(name);
        object.SetActive(false);
        (object.Add<Components>(), ...);
        return object;
    }

    template <class Context>
    Context& Start(const char* settings = "{}") {
        engine::Object& object = Add<Context>("Context");
        auto& context = *engine::FindComponent<Context>(object);
        ReadSettings(context, settings);
        object.SetActive(true);
        return context;
    }
    /// A container whose beans are these.
    template <class Context, class... Beans>
    Context& StartWith() {
        Add<Beans...>("Beans");
        return Start<Context>("{SingletonBeanPresetObjects: ['Beans']}");
    }
};
