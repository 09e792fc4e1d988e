/*
 * Sets up the one global container of a world and makes its objects outlast scene changes.
 * OnCreated either claims the place in Contexts and starts the beans, or destroys its owner and
 * presets when the place is taken.
 */
#include "core/container/GlobalContext.h"

#include "core/container/Contexts.h"
#include "core/container/Exceptions.h"
#include "engine/objects/World.h"
#include "engine/platform/device/Device.h"

namespace Vontra::Bindora::Core {

BindoraContext& GlobalContext::Instance(World& world) {
    BaseBindoraContext* const context = Contexts::Of(world).global.Get();
    if (!context) throw NotInitializedException("GlobalContext is not initialized");
    return *context;
}

void GlobalContext::OnCreated() {
    Ref<BaseBindoraContext>& current = Contexts::Of(GetWorld()).global;
    if (current) {
        for (const Ref<Object>& preset : SingletonBeanPresetObjects) {
            if (preset) preset->Destroy();
        }
        return Owner().Destroy();
    }
    // Set before the beans start: InjectFields compares against it to decide whether mission
    // neighbours are filled.
    current = this;
    for (const Ref<Object>& preset : SingletonBeanPresetObjects) {
        // Presets below the owner are kept along with it at the end.
        if (preset && !preset->IsUnder(Owner())) ScannedSingletonDestroyOnLoad(*preset);
    }
    try {
        InitBeans();
    } catch (const std::exception& failure) {  // without its managers there is no game
        if (Device* const device = GetWorld().Find<Device>()) device->Quit(1, failure.what());
        throw;
    }
    ScannedSingletonDestroyOnLoad(Owner());
}

void GlobalContext::ScannedSingletonDestroyOnLoad(Object& object) { GetWorld().GetScenes().KeepForever(object); }

}  // namespace Vontra::Bindora::Core
