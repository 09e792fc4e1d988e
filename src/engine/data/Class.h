#pragma once

#include "engine/data/Describe.h"

namespace engine {

class Class;

/// An object that knows its class, so that data can name it.
class Described {
public:
    virtual ~Described() = default;
    virtual const Class& GetClass() const = 0;
};

/// A class that data can name. Each one registers itself before main() through its RECORD() or COMPONENT() line.
class Class {
public:
    Class(const std::type_info& type, Described* (*create)(), const Description& (*describe)());
    Class(const Class&) = delete;
    virtual ~Class() = default;

    const std::string& FullName() const { return fullName; }  ///< "Vontra.Zan.Mission.Police.PoliceManager"
    std::string_view Name() const;                            ///< "PoliceManager"
    const std::type_info& CppType() const { return type; }
    bool IsAbstract() const { return !create; }
    Described* Create() const { return create(); }
    const Description& GetDescription() const { return describe(); }

    /// By name, or by full name where two share one. Null when there is none, or more than one.
    static const Class* Find(std::string_view name);
    /// The one of a kind that can be made; others may have its name. Null when there is none, or more than one.
    static const Class* Find(std::string_view name, const std::type_info& kind);
    /// Why Find found nothing: ", did you mean "Door"?" or ": there are City.Door and Prison.Door".
    static std::string WhyNot(std::string_view name);
    /// All classes, by full name.
    static std::vector<const Class*> All();
    /// Throws when two classes in different files have one full name: the linker keeps only one of them.
    static void RefuseDoubles();

private:
    const std::type_info& type;
    Described* (*const create)();
    const Description& (*const describe)();
    const std::string fullName;
    const Class* const next;
};

template <class T, class ClassKind>
struct Registration : ClassKind {
    Registration() : ClassKind(typeid(T), Creator(), Describer()) {}

private:
    static auto Creator() -> Described* (*)() {
        // A final class that lacks an operation of its interfaces is a mistake: `new` lets the compiler name it.
        if constexpr (std::is_abstract_v<T> && !std::is_final_v<T>) {
            return nullptr;
        } else {
            return []() -> Described* { return new T(); };
        }
    }
    static auto Describer() -> const Description& (*)() {
        if constexpr (std::is_abstract_v<T> && !std::is_final_v<T>) {
            return nullptr;
        } else {
            return &DescriptionOf<T>;
        }
    }
};

/// One for each class and, since it is mentioned in the class, built before main().
template <class T, class ClassKind>
inline const Registration<T, ClassKind> registration;

/// First line of a class that data can name and create. What follows stays public in a struct and private in a class.
#define RECORD()                                                                              \
    const ::engine::Class& GetClass() const override {                                        \
        return ::engine::registration<std::remove_cvref_t<decltype(*this)>, ::engine::Class>; \
    }

/// The same for a class that many files include: its .cpp says DEFINE_RECORD(VehicleInfo), and only there it is
/// compiled.
#define DECLARE_RECORD() const ::engine::Class& GetClass() const override;
#define DEFINE_RECORD(T) \
    const ::engine::Class& T::GetClass() const { return ::engine::registration<T, ::engine::Class>; }

}  // namespace engine
