#pragma once

#include <typeinfo>

#include "engine/data/Type.h"

namespace engine {

/// What numbers a field may hold, also in a list.
struct Range {
    double low = -1e300, high = 1e300;
};

struct Field {
    const char* name;
    std::ptrdiff_t offset;        ///< from the start of the whole object
    const Type& (*type)();
    const char* unit;             ///< "m", "s", or null; of texts the kinds of names that they hold, "Weapon, Item"
    Range range;
    bool isPart = false;          ///< see PART

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

/// A member that is not data but waits for a neighbour: a component with marks is started by whoever fills them.
struct Mark {
    std::ptrdiff_t offset;
    const void* kind;  ///< tells the one who fills them what it waits for
};

/// The fields of a class, in the order of their declaration, those of its bases first.
class Description {
public:
    /// Builds one object of the class and notes what its members say of themselves.
    Description(const std::type_info& type, size_t size, void* (*create)(), void (*free)(void*));
    ~Description();
    Description(const Description&) = delete;

    const std::vector<Field>& Fields() const { return fields; }
    const std::vector<Mark>& Marks() const { return marks; }
    const Field* Find(std::string_view name) const;
    /// The first one that the class itself declares; null when it declares none.
    const Field* Main() const { return firstOwn < fields.size() ? &fields[firstOwn] : nullptr; }

    /// Reads one member of a data file into its field; unknown names and wrong values are mistakes.
    void ReadField(std::string_view name, const Value& from, void* object, Reader& reader) const;

private:
    std::vector<Field> fields;
    std::vector<Mark> marks;
    size_t firstOwn = 0;
};

/// Collects what the members of one object say of themselves while it is built for its class's description.
class Notes {
public:
    /// The member need not have its value yet: only its address is looked at.
    [[gnu::access(none, 3)]] void Add(const std::type_info& owner, const void* member, Field field);
    void AddMark(const void* member, const void* kind);

    /// The one that is listening on this thread, or null: then every note is skipped, which is the usual case.
    static constinit thread_local Notes* current;

protected:
    Notes() = default;
    ~Notes() = default;
};

template <class T>
const Description& DescriptionOf() {
    static const Description description(
        typeid(T), sizeof(T), []() -> void* { return new T(); }, [](void* sample) { delete static_cast<T*>(sample); });
    return description;
}

template <class Owner>
constexpr std::type_identity<Owner> ClassOfThis(const Owner*) {
    return {};
}

/// The value that FIELD gives its member. The member's place comes as a number: it is noted while the member is not yet
/// there to be pointed at, which the compiler would warn of.
template <class T, class Owner>
T Noted(std::type_identity<Owner>, std::uintptr_t place, const char* name, std::type_identity_t<T> value = T(),
        const char* unit = nullptr, Range range = {}) {
    if (Notes::current) [[unlikely]] {
        Notes::current->Add(typeid(Owner), reinterpret_cast<const void*>(place), {name, 0, &TypeOf<T>, unit, range});
    }
    return value;
}

/// `float FIELD(radius, 80, "m");` is a member with a default that data may set: FIELD(name, default, unit, {low, high}).
#define FIELD(member, ...) FIELD_AS(member, #member __VA_OPT__(, ) __VA_ARGS__)
/// The same with another name in the data, for a member that was renamed or is named like its type.
#define FIELD_AS(member, ...)                                               \
    member = ::engine::Noted<decltype(member)>(::engine::ClassOfThis(this), \
                                               reinterpret_cast<std::uintptr_t>(&this->member), __VA_ARGS__)

template <class T, class Owner>
T NotedPart(const Owner*, const T* member, const char* name) {
    if (Notes::current) [[unlikely]] Notes::current->Add(typeid(Owner), member, {name, 0, &TypeOf<T>, nullptr, {}, true});
    return T();
}

/// `Ref<Slider> PART(soundVolume);` refers to the object "SoundVolume" below the component's own, wherever it stands
/// there, unless data says otherwise. A template without it is reported when it is read.
#define PART(member) member = ::engine::NotedPart(this, &this->member, #member)

}  // namespace engine
