/*
 * Drives a world through its frames and decides when components start and when destroyed things
 * are freed. RunFrame advances the clock, runs the physics steps that are due, then lets systems
 * and components work, and draws. Components enter the callback lists through Join and wait in
 * toStart for their first call. What is destroyed goes through FreeLater and stays in memory until
 * Free.
 */
#include "engine/objects/World.h"

#include <cstring>

#include "engine/objects/Component.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Search.h"

namespace engine {

World::World(const Files& files) : files(files), assets(files), templates(files, assets) {}

// Objects and components are freed while the systems still stand, so their destructors can still
// reach them.
World::~World() {
    scenes.DestroyAll();
    Free();
    while (!systems.empty()) systems.pop_back();  // a system may lean on earlier ones
}

void World::RunFrame(float realDelta) {
    time.BeginFrame(realDelta);
    scenes.AdvanceOperations();
    // Runs as often as the clock asks, perhaps not at all. A first frame of 0.05 s gets two steps
    // of 0.02 s, and the 0.01 s left over make a StepShare of 0.5.
    while (time.BeginStep()) {
        RunStep();
        time.EndStep();
    }
    StartComponents();  // before anybody's input reaches them
    for (const auto& system : systems) system->Frame();
    StartComponents();
    frames.Run(&Component::OnFrame, "OnFrame");
    waits.RunFrame();
    for (const auto& system : systems) system->Pose();
    afterFrames.Run(&Component::OnAfterFrame, "OnAfterFrame");
    for (const auto& system : systems) system->Draw();
    waits.RunEndOfFrame();
    Free();
}

void World::RunStep() {
    StartComponents();
    steps.Run(&Component::OnStep, "OnStep");
    for (const auto& system : systems) system->Animate();
    // A loop of its own: every system has animated before the first one solves.
    for (const auto& system : systems) system->Solve();
    TellContacts();
    waits.RunStep();
}

void World::TellContacts() {
    tellsContacts = true;
    for (const auto& system : systems) system->Deliver();
    tellsContacts = false;
    // The flag is down by now, so a removal that leads to another runs that one at once and does
    // not add to this list.
    for (size_t i = 0; i < removals.size(); ++i) removals[i]();
    removals.clear();
}

void World::Remove(Action<void()> removal) {
    if (!tellsContacts) return removal();
    removals.push_back(std::move(removal));
}

void World::Complete(Object& made) {
    for (const auto& system : systems) system->Complete(made);
}

void World::Join(Component& component) {
    const ComponentClass& type = component.GetClass();
    if (type.Overrides(Callback::Step)) steps.Add(component);
    if (type.Overrides(Callback::Frame)) frames.Add(component);
    if (type.Overrides(Callback::AfterFrame)) afterFrames.Add(component);
    // One that is enabled again after its start is not queued a second time.
    if (!component.started && !component.waitsForNeighbours) StartLater(component);
}

void World::Leave(Component& component) {
    steps.Remove(component);
    frames.Remove(component);
    afterFrames.Remove(component);
}

void World::StartLater(Component& component) { toStart.emplace_back(&component); }
void World::FreeLater(Component& component) { freedComponents.push_back(&component); }
void World::FreeLater(Object& object) { freedObjects.push_back(&object); }
void World::FreeLater(Scene& scene) { freedScenes.push_back(&scene); }

void World::StartComponents() {
    for (size_t i = 0; i < toStart.size(); ++i) {  // a start may enable further ones
        // Copied out of the list, which may move in memory when OnStarted adds to it. The
        // reference is empty if the component is gone.
        Component* const component = toStart[i].Get();
        if (!component || component->started || !component->running) continue;
        // Set before the call, so neither a second entry in the list nor a failing OnStarted leads
        // to another start.
        component->started = true;
        Guard(*component, "OnStarted", [&] { component->OnStarted(); });
    }
    toStart.clear();
}

void World::Emptied() {
    time.sceneStart = time.Now();
    for (const auto& system : systems) system->WorldEmptied();
}

void World::Free() {
    // Index loops: a callback or a destructor may let go of the last holder of something else.
    for (size_t i = 0; i < freedScenes.size(); ++i) freedScenes[i]->DestroyObjects();  // that came after its end
    // Components go before their objects and objects before their scenes, so a destructor can
    // still reach what it belonged to.
    for (size_t i = 0; i < freedComponents.size(); ++i) delete freedComponents[i];
    for (size_t i = 0; i < freedObjects.size(); ++i) delete freedObjects[i];
    for (size_t i = 0; i < freedScenes.size(); ++i) delete freedScenes[i];
    freedComponents.clear();
    freedObjects.clear();
    freedScenes.clear();
}

namespace {

uint64_t Mix(uint64_t hash, const void* data, size_t size) {  // FNV-1a
    for (const auto* byte = static_cast<const unsigned char*>(data); size-- > 0; ++byte) hash = (hash ^ *byte) * 0x100000001b3u;
    return hash;
}

// Goes down through the children in their order, so a different order changes the result too.
// Matrices are mixed in byte by byte: poses have to agree to the last bit.
uint64_t HashObject(const Object& object, uint64_t hash) {
    const Matrix& place = object.Pose().ToWorld();
    const bool active = object.IsActive();
    hash = Mix(hash, &place, sizeof place);
    hash = Mix(hash, &active, sizeof active);
    hash = Mix(hash, object.Name().data(), object.Name().size());
    for (const Object* child : object.Children()) hash = HashObject(*child, hash);
    return hash;
}

}  // namespace

uint64_t World::Hash() const {
    uint64_t hash = 0xcbf29ce484222325u;
    for (const Object* root : AllRoots(*this)) hash = HashObject(*root, hash);
    for (const auto& system : systems) hash = system->Hash(hash);
    return hash;
}

}  // namespace engine
