#pragma once

#include <stdexcept>
#include <typeinfo>

#include "engine/data/TypeName.h"
#include "engine/data/Value.h"
#include "engine/objects/Search.h"

namespace engine {

struct Pointer;

/// What a widget tells the function that it calls.
struct WidgetEvent {
    Component& sender;
    Value value;                 ///< of a slider, a drop-down ..., unless data stored another argument
    Pointer* pointer = nullptr;  ///< of pointer events
};

/// A function of a view that data can name.
struct HandlerFunction {
    const char* name;
    const std::type_info* owner;
    void (*call)(Component& view, const WidgetEvent& event);
};

/// In data: "Close", or ["SelectTab", 2] with an argument. It means the nearest object here or above, seen from the
/// widget, that has such a handler.
class Handler {
public:
    Handler() = default;

    explicit operator bool() const { return !name.empty(); }
    const std::string& Name() const { return name; }
    /// Throws a std::logic_error when there is no such handler, or it wants another argument.
    void Call(WidgetEvent event) const;
    bool IsFound(const Object& widget) const;

private:
    friend struct TypeIo<Handler>;
    std::string name;
    Value argument;
};
template <>
struct TypeIo<Handler> {
    static void Read(const Value& from, Handler& to, Reader& reader);
    static void Write(const Handler& from, Value& to);
};

/// The argument as the handler wants it.
template <class Parameter>
struct HandlerArgument {
    using Type = std::remove_cvref_t<Parameter>;
    static Type Get(Component&, const WidgetEvent& event) {
        Type value{};
        Reader reader("argument");
        TypeIo<Type>::Read(event.value, value, reader);
        if (!reader.Mistakes().empty()) throw std::logic_error(reader.Mistakes()[0]);
        return value;
    }
};
template <>
struct HandlerArgument<Pointer&> {
    static Pointer& Get(Component&, const WidgetEvent& event) {
        if (!event.pointer) throw std::logic_error("this event has no pointer");
        return *event.pointer;
    }
};
/// The sender, or the component that a stored path leads to from the view.
template <class T>
requires std::is_base_of_v<Component, T>
struct HandlerArgument<T&> {
    static T& Get(Component& view, const WidgetEvent& event) {
        const std::string* const path = event.value.AsText();
        const Object* const object = path ? view.Owner().Find(*path) : &event.sender.Owner();
        T* const component = object ? FindComponent<T>(*object) : nullptr;
        if (!component) throw std::logic_error("there is no " + TypeName<T>() + (path ? " at " + *path : ""));
        return *component;
    }
};

template <auto function, class Owner, class... Parameters>
HandlerFunction DescribeHandler(const char* name, void (Owner::*)(Parameters...)) {
    static_assert(sizeof...(Parameters) <= 1, "a handler gets one argument at most");
    return {name, &typeid(Owner), [](Component& view, const WidgetEvent& event) {
                (void)event;
                (dynamic_cast<Owner&>(view).*function)(HandlerArgument<Parameters>::Get(view, event)...);
            }};
}

void AddHandler(const HandlerFunction& function);

struct HandlerNote {};
template <auto function>
HandlerNote NoteHandler(const char* name) {
    if (Notes::current) [[unlikely]]
        AddHandler(DescribeHandler<function>(name, function));
    return {};
}

/// `void HANDLER(TabClicked)(int tab) { ... }` in a component's class can be called by the data of widgets.
#define HANDLER(Function)                                                                   \
    DeclaresHandler##Function();                                                            \
    [[no_unique_address]] ::engine::HandlerNote noteOf##Function =                          \
        ::engine::NoteHandler<&std::remove_pointer_t<decltype(this)>::Function>(#Function); \
    void Function

}  // namespace engine
