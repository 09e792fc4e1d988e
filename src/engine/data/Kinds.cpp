/*
 * Makes an object of the class that a value's "type" names, then fills its fields from the value's
 * other members. A missing or unknown type is reported to the Reader and gives null. Mistakes in
 * the fields still give an object, so a result that isn't null doesn't mean that the data was
 * right.
 */
#include "engine/data/Kinds.h"

#include "engine/data/Value.h"

namespace engine {

std::unique_ptr<Described> ReadDescribed(const Value& from, const std::type_info& kind, const char* wanted,
                                         Reader& reader) {
    const Value* const name = from.Find("type");
    if (!name || !name->AsText()) {
        reader.Mistake(from, std::string("a ") + wanted + " needs its \"type\"");
        return nullptr;
    }
    const Class* const type = Class::Find(*name->AsText(), kind);
    if (!type) {
        reader.Mistake(*name, std::string("no kind of ") + wanted + " is named \"" + *name->AsText() + "\"" +
                                  Class::WhyNot(*name->AsText()));
        return nullptr;
    }
    std::unique_ptr<Described> made(type->Create());
    const Reader::Place place(reader, type->Name());
    ReadFields(from, *made, reader);
    return made;
}

void ReadFields(const Value& from, Described& to, Reader& reader, std::string_view except) {
    const Description& description = to.GetClass().GetDescription();
    // Fields are reached from the start of the complete object, and its Described part may lie
    // further in.
    void* const whole = dynamic_cast<void*>(&to);
    for (const auto& [field, value] : *from.AsMap()) {
        if (field != "type" && field != except) description.ReadField(field, value, whole, reader);
    }
}

}  // namespace engine
