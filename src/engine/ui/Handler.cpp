/*
 * Finds the function that a handler's name stands for and calls it, and reads and writes such
 * names as data. AddHandler fills one list shared by the whole program; Call and IsFound walk from
 * the widget up through its parents and take the first component whose class, or a base of it,
 * owns a function of that name.
 */
#include "engine/ui/Handler.h"

#include <algorithm>

namespace engine {

namespace {

/// Filled while classes are described, which happens before their objects can be asked for a handler.
std::vector<HandlerFunction>& Functions() {
    static std::vector<HandlerFunction> functions;
    return functions;
}

const HandlerFunction* FindIn(const Component& component, const std::string& name) {
    // The result is dropped: the call is there because describing a class registers its handlers,
    // which the search below needs.
    component.GetClass().GetDescription();
    const auto isIt = [&](const HandlerFunction& each) {
        return name == each.name && IsKindOf(typeid(component), *each.owner);
    };
    const auto found = std::find_if(Functions().begin(), Functions().end(), isIt);
    return found == Functions().end() ? nullptr : &*found;
}

struct Found {
    Component* view = nullptr;
    const HandlerFunction* function = nullptr;
};

Found FindAbove(const Object& widget, const std::string& name) {
    for (const Object* each = &widget; each; each = each->Parent()) {
        for (Component* component : each->Components()) {
            const HandlerFunction* const function = component ? FindIn(*component, name) : nullptr;
            if (function) return {component, function};
        }
    }
    return {};
}

}  // namespace

void AddHandler(const HandlerFunction& function) {
    const auto isSame = [&](const HandlerFunction& each) {
        return std::string_view(each.name) == function.name && *each.owner == *function.owner;
    };
    // The same name may be registered for several owners, but just once for each.
    if (std::none_of(Functions().begin(), Functions().end(), isSame)) Functions().push_back(function);
}

void Handler::Call(WidgetEvent event) const {
    if (name.empty()) return;
    const Found found = FindAbove(event.sender.Owner(), name);
    if (!found.function) throw std::logic_error("there is no handler \"" + name + "\" above");
    // A stored argument wins over the widget's own value; event is a copy, so the caller's stays
    // as it was.
    if (!argument.IsNull()) event.value = argument;
    // The pointer leads into the shared vector, and entries move when that grows, hence a copy.
    const HandlerFunction function = *found.function;  // it may describe further classes
    function.call(*found.view, event);
}

bool Handler::IsFound(const Object& widget) const { return FindAbove(widget, name).function; }

void TypeIo<Handler>::Read(const Value& from, Handler& to, Reader& reader) {
    const Value::List* const list = from.AsList();
    // "Close" is itself the name; ["SelectTab", 2] has it in front. A list of one or three gives
    // null and is reported, and the handler stays unchanged.
    const Value* const name = !list ? &from : list->size() == 2 ? &(*list)[0] : nullptr;
    if (!name || !name->AsText()) return reader.WrongKind(from, "the name of a handler, or [name, argument]");
    to.name = *name->AsText();
    to.argument = list ? (*list)[1] : Value();
}

void TypeIo<Handler>::Write(const Handler& from, Value& to) {
    to = from.argument.IsNull() ? Value(from.name) : Value(Value::List{from.name, from.argument});
}

}  // namespace engine
