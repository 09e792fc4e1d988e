#pragma once

#include "engine/base/Action.h"
#include "engine/base/Tracked.h"
#include "engine/data/Class.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"

namespace engine {

class Component;
class Routine;
class Time;

/// The class of a component, and which of the frequent callbacks it has.
class ComponentClass : public Class {
public:
    using Class::Class;
    bool Overrides(Callback callback) const { return callbacks >> static_cast<int>(callback) & 1; }

protected:
    unsigned callbacks = 0;
};

enum class Clock { Scaled, Unscaled };

/// An ability of an object. Data sets the fields that its class describes; the engine calls the On... functions.
/// Constructors run once more for the class's description: they must touch nothing but the object itself.
class Component : public Described, public Tracked {
public:
    ~Component() override = default;
    const ComponentClass& GetClass() const override = 0;

    Object& Owner() const { return *owner; }
    Transform& Pose() const { return owner->Pose(); }
    World& GetWorld() const { return owner->GetWorld(); }
    Time& GetTime() const;

    bool IsEnabled() const { return enabled; }  ///< its own flag
    void SetEnabled(bool value);
    /// Enabled on an object that is active, with all above it.
    bool IsRunning() const { return running; }
    bool IsStarted() const { return started; }
    void Destroy();

    /// Components with neighbours to be injected get no start, frame or step before they have them.
    void NeighboursArrived();
    bool WaitsForNeighbours() const { return waitsForNeighbours; }

    /// Runs `routine` until it ends or the object is deactivated or destroyed; see Routine.h. Not on inactive objects.
    void Start(Routine routine);
    /// One call after that time, unless this is destroyed before; it also comes while the object is inactive.
    void After(float seconds, Action<void()> action, Clock clock = Clock::Scaled);

    virtual void OnCreated() {}     ///< once, when its object first becomes active
    virtual void OnEnabled() {}     ///< each time it begins to run
    virtual void OnStarted() {}     ///< once, before its first frame or step
    virtual void OnStep() {}        ///< before each physics step, 50 times a second
    virtual void OnFrame() {}       ///< once a frame
    virtual void OnAfterFrame() {}  ///< after everything has moved, before drawing
    virtual void OnMoved() {}  ///< its object or one above it got another pose; reading the pose asks for the next call
    /// Its object got another parent or place among its siblings; also while inactive.
    virtual void OnRearranged(Keep) {}
    virtual void OnLayerChanged() {}  ///< while it runs
    virtual void OnDisabled() {}      ///< each time it ceases to run
    virtual void OnDestroyed() {}     ///< once, if it was ever created

    /// Without them OnMoved comes only when its object, or one above it, has got another parent.
    void SetHearsMoves(bool value);

private:
    friend class CallbackList;
    friend class Object;
    friend class TemplateCopier;
    friend class Transform;
    friend class Waits;
    friend class World;

    /// Calls what is due after a change of activity.
    void Reconcile();
    void DestroyQuietly();
    bool CanHaveRoutines() const { return owner->IsActiveInHierarchy() && !IsDestroyed(); }

    Object* owner = nullptr;
    bool FIELD(enabled, true);
    bool created = false, running = false, started = false, waitsForNeighbours = false;
    bool hasRoutines = false, hearsMoves = false;
    int listIndex[CallbackCount] = {-1, -1, -1, -1};  // where it stands in the world's callback lists
};

template <class T>
struct ComponentRegistration : Registration<T, ComponentClass> {
    ComponentRegistration() {
        this->callbacks = Has<Callback::Frame>() << 0 | Has<Callback::Step>() << 1 | Has<Callback::AfterFrame>() << 2 |
                          Has<Callback::Moved>() << 3;
    }

private:
    /// An inherited function still is one of Component; one that can't be reached was overridden in private.
    template <Callback callback>
    static constexpr unsigned Has() {
        using Inherited = void (Component::*)();
        if constexpr (callback == Callback::Frame) {
            if constexpr (requires { &T::OnFrame; }) return !std::is_same_v<decltype(&T::OnFrame), Inherited>;
        } else if constexpr (callback == Callback::Step) {
            if constexpr (requires { &T::OnStep; }) return !std::is_same_v<decltype(&T::OnStep), Inherited>;
        } else if constexpr (callback == Callback::AfterFrame) {
            if constexpr (requires { &T::OnAfterFrame; }) return !std::is_same_v<decltype(&T::OnAfterFrame), Inherited>;
        } else {
            if constexpr (requires { &T::OnMoved; }) return !std::is_same_v<decltype(&T::OnMoved), Inherited>;
        }
        return true;
    }
};

template <class T>
inline const ComponentRegistration<T> componentRegistration;

template <class T>
const ComponentClass& ComponentClassOf() {
    return componentRegistration<T>;
}

/// First line of each component's class.
#define COMPONENT()                                                                   \
public:                                                                               \
    const ::engine::ComponentClass& GetClass() const override {                       \
        return ::engine::componentRegistration<std::remove_cvref_t<decltype(*this)>>; \
    }                                                                                 \
                                                                                      \
private:

/// The same for a class that many files include: its .cpp says DEFINE_COMPONENT(Body), and only there it is compiled.
#define DECLARE_COMPONENT()                                    \
public:                                                        \
    const ::engine::ComponentClass& GetClass() const override; \
                                                               \
private:
#define DEFINE_COMPONENT(T) \
    const ::engine::ComponentClass& T::GetClass() const { return ::engine::componentRegistration<T>; }

}  // namespace engine
