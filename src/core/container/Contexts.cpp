/*
 * Keeps one Contexts system per world, made at the first request, and decides which container
 * completes a new object. It also looks up mission beans and engine parts by type, with null for
 * what isn't found.
 */
#include "core/container/Contexts.h"

#include "core/container/BaseBindoraContext.h"
#include "engine/objects/World.h"

namespace Vontra::Bindora::Core {

Contexts& Contexts::Of(World& world) {
    Contexts* const known = world.Find<Contexts>();
    return known ? *known : world.AddSystem<Contexts>();
}

void Contexts::Complete(Object& made) {
    // Objects below the global context's owner count as permanent too, since that owner moves to
    // the permanent scene only after its beans have started.
    const bool isPermanent =
        &made.GetScene() == &made.GetWorld().GetScenes().Permanent() || (global && made.IsUnder(global->Owner()));
    // Without a scene context the global one takes every object; without either, nothing happens
    // here.
    BaseBindoraContext* const context = scene && !isPermanent ? scene.Get() : global.Get();
    if (context) context->Complete(made);
}

void* FindInMission(const Contexts* contexts, const std::type_info& type) {
    const BaseBindoraContext* const mission = contexts ? contexts->scene.Get() : nullptr;
    return mission ? mission->FindStarted(type) : nullptr;
}

void* FindEnginePart(World& world, const std::type_info& type) {
    if (type == typeid(Random)) return &world.GetRandom();
    if (type == typeid(Time)) return &world.GetTime();
    if (type == typeid(Scenes)) return &world.GetScenes();
    if (type == typeid(Templates)) return &world.GetTemplates();
    if (type == typeid(World)) return &world;
    for (const auto& system : world.Systems()) {
        for (const TypedPointer& each : AsEachType(dynamic_cast<void*>(system.get()), typeid(*system))) {
            if (*each.type == type) return each.object;
        }
    }
    return nullptr;
}

}  // namespace Vontra::Bindora::Core
