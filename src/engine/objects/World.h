#pragma once

#include <cstdint>
#include <list>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/Action.h"
#include "engine/data/Assets.h"
#include "engine/data/TypeName.h"
#include "engine/math/Random.h"
#include "engine/objects/CallbackList.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/System.h"
#include "engine/objects/Templates.h"
#include "engine/objects/Time.h"
#include "engine/objects/Waits.h"

namespace engine {

/// Everything that exists while the game runs: scenes and their objects, time, chance, and the engine's systems.
class World {
public:
    explicit World(const Files& files);
    ~World();
    World(const World&) = delete;

    /// One frame of that many real seconds; its order is told in ARCHITECTURE.md.
    void RunFrame(float realDelta);

    Time& GetTime() { return time; }
    Random& GetRandom() { return random; }
    Scenes& GetScenes() { return scenes; }
    const Scenes& GetScenes() const { return scenes; }
    const Files& GetFiles() const { return files; }
    Assets& GetAssets() { return assets; }
    Templates& GetTemplates() { return templates; }
    Waits& GetWaits() { return waits; }

    template <class T, class... Args>
    T& AddSystem(Args&&... args) {
        auto system = std::make_unique<T>(std::forward<Args>(args)...);
        T& added = *system;
        systems.push_back(std::move(system));
        return added;
    }
    /// A system by its class or by an interface of it. Not for every frame: keep what you get.
    template <class T>
    T* Find() const {
        for (const auto& system : systems) {
            if (auto* found = dynamic_cast<T*>(system.get())) return found;
        }
        return nullptr;
    }
    template <class T>
    T& Get() const {
        if (T* found = Find<T>()) return *found;
        throw std::logic_error("this world has no " + TypeName<T>());
    }

    const std::list<std::unique_ptr<System>>& Systems() const { return systems; }
    /// Lets all systems give something new what they have for it.
    void Complete(Object& made);

    /// Calls what makes an object disappear: at once, or if contacts are being told, after the last one. Both parties
    /// shall hear of each other.
    void Remove(Action<void()> removal);
    bool TellsContacts() const { return tellsContacts; }

    /// Changes with every pose, name and activity: two runs that agree have the same.
    uint64_t Hash() const;

private:
    friend class Component;
    friend class Object;
    friend class Scene;
    friend class Scenes;

    int NextId() { return ++lastId; }
    void Join(Component& component);
    void Leave(Component& component);
    void StartLater(Component& component);
    void FreeLater(Component& component);
    void FreeLater(Object& object);
    void FreeLater(Scene& scene);
    void Emptied();

    void RunStep();
    void TellContacts();
    void StartComponents();
    void Free();

    const Files& files;
    Time time;
    Random random;
    Assets assets;
    Templates templates;
    Waits waits{time};
    std::list<std::unique_ptr<System>> systems;  // a list: others may be added while one works
    CallbackList steps{Callback::Step}, frames{Callback::Frame}, afterFrames{Callback::AfterFrame};
    std::vector<Ref<Component>> toStart;
    std::vector<Component*> freedComponents;
    std::vector<Object*> freedObjects;
    std::vector<Scene*> freedScenes;
    std::vector<Action<void()>> removals;  // that wait for the last contact
    bool tellsContacts = false;
    int lastId = 0;
    Scenes scenes{*this};
};

}  // namespace engine
