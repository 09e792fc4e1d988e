#include "engine/data/Kinds.h"

#include "engine/data/Value.h"

namespace engine {

std::unique_ptr<Described> ReadDescribed(const Value& from, bool (*isWanted)(const Described&), const char* wanted,
                                         Reader& reader) {
    const Value* const name = from.Find("type");
    if (!name || !name->AsText()) {
        reader.Mistake(from, std::string("a ") + wanted + " needs its \"type\"");
        return nullptr;
    }
    const Class* const type = Class::Find(*name->AsText());
    std::unique_ptr<Described> made(type && !type->IsAbstract() ? type->Create() : nullptr);
    if (!made || !isWanted(*made)) {
        reader.Mistake(*name, std::string("no kind of ") + wanted + " is named \"" + *name->AsText() + "\"" +
                                  Class::WhyNot(*name->AsText()));
        return nullptr;
    }
    const Reader::Place place(reader, type->Name());
    void* const whole = dynamic_cast<void*>(made.get());
    for (const auto& [field, value] : *from.AsMap()) {
        if (field != "type") type->GetDescription().ReadField(field, value, whole, reader);
    }
    return made;
}

}  // namespace engine
