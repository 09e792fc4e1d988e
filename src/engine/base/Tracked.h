#pragma once

#include <type_traits>
#include <typeinfo>

namespace engine {

/// Something whose end others must notice; see Ref.
class Tracked {
public:
    bool IsDestroyed() const { return life && life->state != Life::Alive; }

protected:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }
    ~Tracked() { End(Life::Freed); }

    /// From now on references to this read as gone, though its memory may last a little longer.
    void MarkDestroyed() { End(Life::Destroyed); }

private:
    template <class T>
    friend class Ref;

    struct Life {
        enum State : unsigned char { Alive, Destroyed, Freed };
        unsigned holders = 1;  // the tracked object and all references to it
        State state = Alive;
    };

    Life* Hold() const {
        if (!life) life = new Life();
        ++life->holders;
        return life;
    }
    static void Free(Life* life);
    static void Release(Life* life) {
        if (life && --life->holders == 0) Free(life);
    }
    void End(Life::State state) {
        if (!life && state == Life::Destroyed) life = new Life();
        if (!life) return;
        life->state = state;
        if (state == Life::Freed) Release(life);
    }

    mutable Life* life = nullptr;  // made by the first reference
};

[[noreturn]] void ThrowGone(const std::type_info& type);

/// Points to an object, a component or an interface of one, and is null once that is destroyed. Whoever uses it then
/// gets an exception, which ends his callback and not the game.
/// For whatever is kept for longer than a call. Main thread only.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(T* target) : target(target) {
        if (!target) return;
        if constexpr (std::is_base_of_v<Tracked, T>) {
            life = static_cast<const Tracked*>(target)->Hold();
        } else {
            life = dynamic_cast<const Tracked&>(*target).Hold();
        }
    }
    Ref(const Ref& other) : target(other.target), life(other.life) {
        if (life) ++life->holders;
    }
    Ref(Ref&& other) noexcept : target(other.target), life(other.life) {
        other.target = nullptr;
        other.life = nullptr;
    }
    Ref& operator=(Ref other) noexcept {
        T* const oldTarget = target;
        Tracked::Life* const oldLife = life;
        target = other.target;
        life = other.life;
        other.target = oldTarget;
        other.life = oldLife;
        return *this;
    }
    ~Ref() { Tracked::Release(life); }

    T* Get() const { return life && life->state == Tracked::Life::Alive ? target : nullptr; }
    explicit operator bool() const { return Get(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* const found = Get();
        if (!found) [[unlikely]] ThrowGone(typeid(T));
        return *found;
    }
    /// The same object, even if it is destroyed by now.
    bool Is(const T* other) const { return target == other; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

    /// The target also while it is destroyed but still in memory, which it is until the end of that frame.
    T* GetUntilFreed() const { return life && life->state != Tracked::Life::Freed ? target : nullptr; }

private:
    T* target = nullptr;
    Tracked::Life* life = nullptr;
};

}  // namespace engine
