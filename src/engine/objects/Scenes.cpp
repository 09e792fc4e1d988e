/*
 * Loads and unloads scenes as operations that move on by one step in each call of Advance. A load
 * first reads its data, then makes all objects at rest, then activates the roots, in batches if it
 * goes in pieces; PieceLoader components found on the roots get their turns in between. LoadNow
 * drives the same steps in a loop, while AdvanceOperations takes one for each operation in the
 * list. Callbacks and listeners may load, unload or destroy things at many points, so steps check
 * again whether their scene, roots and loaders still exist.
 */
#include "engine/objects/Scenes.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/data/Value.h"
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"
#include "engine/objects/TemplateCopier.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

namespace engine {

namespace {

constexpr auto Logged = [](auto call) { RunLogged("a listener to scenes failed", call); };

}  // namespace

// The permanent scene isn't in the list of scenes, so neither Find nor a load in Single mode
// reaches it.
Scenes::Scenes(World& world) : world(world), permanent(new Scene(world, "Permanent")), active(permanent) {
    permanent->loaded = true;
}

void Scenes::DestroyAll() {
    for (size_t i = scenes.size(); i-- > 0;) scenes[i]->DestroyObjects();
    permanent->DestroyObjects();
}

// A scene doesn't delete its objects, so DestroyAll has to come before this.
Scenes::~Scenes() {
    for (Scene* scene : scenes) delete scene;
    delete permanent;
}

std::shared_ptr<SceneOperation> Scenes::Load(const std::string& name, LoadMode mode, Pace pace) {
    auto operation = std::make_shared<SceneOperation>();
    operation->mode = mode;
    operation->pace = pace;
    if (!world.GetTemplates().HasScene(name)) {
        LogError("there is no scene \"" + name + "\"");
        // A failed operation is returned already done and never enters the list.
        operation->done = operation->failed = true;
        return operation;
    }
    operation->scene = scenes.emplace_back(new Scene(world, name));
    operations.push_back(operation);
    return operation;
}

std::shared_ptr<SceneOperation> Scenes::Unload(Scene& scene, Pace pace) {
    auto operation = std::make_shared<SceneOperation>();
    operation->kind = SceneOperation::Kind::Unload;
    operation->pace = pace;
    operation->scene = &scene;
    // Set at once, not when the first piece goes: from here on Find passes over the scene, and a
    // load in pieces of the same name waits for it.
    scene.leaving = scene.leaving || pace == Pace::InPieces;
    operations.push_back(operation);
    return operation;
}

Scene& Scenes::LoadNow(const std::string& name, LoadMode mode) {
    const std::shared_ptr<SceneOperation> operation = Load(name, mode);
    while (!operation->done) Advance(*operation);
    if (operation->failed) throw DataError("the scene \"" + name + "\" can't be loaded");
    // If it stayed in the list, AdvanceOperations would take it through Activate again and
    // loadedSignal would be raised twice.
    std::erase(operations, operation);
    return *operation->scene;
}

Scene* Scenes::Find(const std::string& name) const {
    for (Scene* scene : scenes) {
        if (scene->name == name && !scene->leaving) return scene;
    }
    return nullptr;
}

void Scenes::KeepForever(Object& root) {
    if (&root.GetScene() == permanent || root.IsDestroyed()) return;
    root.SetParent(nullptr);
    // Siblings() of a root is the list of its present scene, so it has to leave the old list
    // before the move and join the new one after it.
    std::erase(root.Siblings(), &root);
    root.MoveToScene(*permanent);
    root.Siblings().push_back(&root);
}

void Scenes::AdvanceOperations() {
    const auto current = operations;  // those asked for meanwhile wait for the next frame
    for (const std::shared_ptr<SceneOperation>& operation : current) Advance(*operation);
    std::erase_if(operations, [](const auto& operation) { return operation->done; });
}

void Scenes::Advance(SceneOperation& operation) {
    if (!operation.scene) {  // replaced or unloaded meanwhile
        operation.done = true;
        operation.failed = operation.kind == SceneOperation::Kind::Load;
    } else if (operation.kind == SceneOperation::Kind::Unload) {
        constexpr int ObjectsInPiece = 60;
        // Objects are left, so the operation stays in the list and goes on with the next call.
        if (operation.pace == Pace::InPieces && operation.scene->DestroySome(ObjectsInPiece)) return;
        Remove(*operation.scene);
        operation.done = true;
    } else if (operation.data) {
        // Once the objects are made, neither held nor an old scene stops the rest of the
        // activation.
        if (operation.made || !(operation.held || WaitsForOld(operation))) Activate(operation);
    } else {
        try {
            operation.data = world.GetTemplates().ReadScene(operation.scene->name);
        } catch (const DataError& error) {
            LogError(error.what());
            Remove(*operation.scene);
            operation.done = operation.failed = true;
        }
    }
}

bool Scenes::WaitsForOld(const SceneOperation& load) const {
    return load.pace == Pace::InPieces && std::ranges::any_of(scenes, [&](const Scene* each) {
               return each->leaving && each->name == load.scene->name;
           });
}

void Scenes::Activate(SceneOperation& operation) {
    // The objects are made in the first call only; later ones go on with the roots and loaders
    // that are left.
    if (!std::exchange(operation.made, true)) MakeObjects(operation);
    do {
        operation.loaders.empty() ? ActivateRoots(operation) : LoadPiece(operation);
        operation.done = operation.resting.empty() && operation.loaders.empty();
    } while (!operation.done && operation.pace == Pace::AtOnce);
    // A callback may have removed the scene during the activation; nobody is told of it then.
    if (operation.done && operation.scene) loadedSignal.Raise(Logged, *operation.scene, operation.mode);
}

void Scenes::ActivateRoots(SceneOperation& operation) {
    constexpr int ObjectsInPiece = 25;
    std::vector<Ref<Object>>& resting = operation.resting;
    std::vector<Object*> next;
    for (int count = 0; !resting.empty();) {
        // Roots wait in reverse, so taking from the back gives them in their order: A, B, C are
        // stored as C, B, A.
        Object* const root = resting.back().Get();
        resting.pop_back();
        if (!root) continue;  // one that came to life before has destroyed it
        count += root->CountTree();
        next.push_back(root);
        for (Component* const each : root->Components()) {
            if (dynamic_cast<PieceLoader*>(each)) operation.loaders.emplace_back(each);
        }
        // Trees of 10, 10 and 10 objects make one piece, as only the third reaches 25. A root with
        // a loader ends the piece early, so that its parts are loaded before the next root awakes.
        if (operation.pace == Pace::InPieces && (count >= ObjectsInPiece || !operation.loaders.empty())) break;
    }
    Object::RefreshActivity(next);
    for (Object* const root : next) {
        // The callbacks of the batch have run by now, and one may have destroyed another root of
        // it.
        if (!root->IsDestroyed()) RunLogged(root->Path() + " isn't complete", [&] { world.Complete(*root); });
    }
}

void Scenes::LoadPiece(SceneOperation& operation) {
    auto* const loader = dynamic_cast<PieceLoader*>(operation.loaders.front().Get());
    bool goesOn = false;
    if (loader) RunLogged("a part of a scene can't be loaded", [&] { goesOn = loader->LoadPiece(); });
    // A loader that is finished, has failed or was destroyed leaves goesOn false and makes room
    // for the next.
    if (!goesOn) operation.loaders.erase(operation.loaders.begin());
}

void Scenes::MakeObjects(SceneOperation& operation) {
    Scene& scene = *operation.scene;
    if (operation.mode == LoadMode::Single) {
        // The last loaded goes first. Scenes that are still on their way stay.
        for (size_t i = scenes.size(); i-- > 0;) {
            // Callbacks of a removed scene may remove others too, so the index is checked against
            // the list as it is now.
            if (i < scenes.size() && scenes[i]->loaded) Remove(*scenes[i]);
        }
        // Comes after the loop, since Remove picks another active scene whenever the active one
        // goes.
        active = &scene;
        world.Emptied();
    }
    // Set only now: the loop above removes every loaded scene and would take this one along.
    scene.loaded = true;
    const std::vector<Object*> roots = TemplateCopier(scene).CopyScene(*operation.data);
    operation.resting.assign(roots.rbegin(), roots.rend());
}

void Scenes::Remove(Scene& scene) {
    if (scene.IsDestroyed()) return;  // by one of its own callbacks
    // Marked before the objects go, so that a callback that removes the scene again returns above.
    scene.MarkDestroyed();
    scene.DestroyObjects();
    std::erase(scenes, &scene);
    if (active == &scene) {
        const auto next = std::find_if(scenes.begin(), scenes.end(), [](const Scene* each) { return each->loaded; });
        active = next == scenes.end() ? permanent : *next;
    }
    // Only a scene that was loaded is reported; one whose data couldn't be read goes silently. Its
    // memory is still there for the listeners, as FreeLater follows.
    if (std::exchange(scene.loaded, false)) unloadedSignal.Raise(Logged, scene);
    world.FreeLater(scene);
}

}  // namespace engine
