#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/objects/Scene.h"

namespace engine {

class Component;
class World;
struct TemplateData;

enum class LoadMode { Single, Additive };
/// In pieces a scene's objects come to life a few in each frame, in the order of its roots, and end so too: for what
/// comes and goes while one plays.
enum class Pace { AtOnce, InPieces };

/// On a root object of a scene: makes much more of it, a piece at a time, before the scene counts as loaded.
class PieceLoader {
public:
    /// Called again and again after its object has been created; false once all is there.
    virtual bool LoadPiece() = 0;

protected:
    ~PieceLoader() = default;
};

/// A load or unload on its way. Loads work while others wait for their release.
class SceneOperation {
public:
    /// 0.9 when only the release is missing, 1 when done.
    float Progress() const { return done ? 1 : data ? 0.9f : 0; }
    bool IsDone() const { return done; }
    bool HasFailed() const { return failed; }
    /// A held load stops before its scene's objects are made (and, in single mode, the old scenes go).
    void Hold() { held = true; }
    void Release() { held = false; }

private:
    friend class Scenes;

    enum class Kind { Load, Unload };
    Kind kind = Kind::Load;
    LoadMode mode = LoadMode::Single;
    Pace pace = Pace::AtOnce;
    Ref<Scene> scene;
    std::unique_ptr<TemplateData> data;
    std::vector<Ref<Object>> resting;     // roots that are made, but not alive yet; the next one stands last
    std::vector<Ref<Component>> loaders;  // that have more to make before the next roots come to life
    bool held = false, made = false, done = false, failed = false;
};

/// Loads and unloads the scenes of a world. What is asked for happens between frames.
class Scenes {
public:
    explicit Scenes(World& world);
    ~Scenes();

    /// A scene without data fails at once and is logged.
    std::shared_ptr<SceneOperation> Load(const std::string& name, LoadMode mode, Pace pace = Pace::AtOnce);
    /// In pieces it isn't found any more from now on, and what is asked for by its name comes once it has gone.
    std::shared_ptr<SceneOperation> Unload(Scene& scene, Pace pace = Pace::AtOnce);
    /// The whole load before this returns.
    Scene& LoadNow(const std::string& name, LoadMode mode);

    /// The first of that name, also while it is being loaded; null when there is none.
    Scene* Find(const std::string& name) const;
    /// In the order of their loads, without the one for permanent objects.
    const std::vector<Scene*>& All() const { return scenes; }
    /// The last single load, unless set.
    Scene& Active() const { return *active; }
    void SetActive(Scene& scene) { active = &scene; }
    /// Its objects outlive single loads.
    Scene& Permanent() const { return *permanent; }
    /// Moves a root object to the permanent ones.
    void KeepForever(Object& root);

    Signal<Scene&, LoadMode> loadedSignal;
    Signal<Scene&> unloadedSignal;  ///< its objects are destroyed, but still in memory

private:
    friend class World;

    void AdvanceOperations();
    void DestroyAll();
    void Advance(SceneOperation& operation);
    void Activate(SceneOperation& operation);
    void ActivateRoots(SceneOperation& operation);
    void LoadPiece(SceneOperation& operation);
    void MakeObjects(SceneOperation& operation);
    bool WaitsForOld(const SceneOperation& load) const;
    void Remove(Scene& scene);

    World& world;
    Scene* const permanent;
    std::vector<Scene*> scenes;
    Scene* active;
    std::vector<std::shared_ptr<SceneOperation>> operations;
};

}  // namespace engine
