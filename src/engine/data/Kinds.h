#pragma once

#include <memory>

#include "engine/data/Class.h"

namespace engine {

/// Makes what data says, such as {type: "ShakeTrack", strength: 2}. Null after a mistake: what was wanted is named
/// there.
std::unique_ptr<Described> ReadDescribed(const Value& from, const std::type_info& kind, const char* wanted,
                                         Reader& reader);
/// All members but the "type", and one that is no field either.
void ReadFields(const Value& from, Described& to, Reader& reader, std::string_view except = {});

/// One of several classes, by its name in the data: `ReadKind<CutsceneTrack>(from, "track", reader)`.
template <class Kind>
std::unique_ptr<Kind> ReadKind(const Value& from, const char* wanted, Reader& reader) {
    return std::unique_ptr<Kind>(dynamic_cast<Kind*>(ReadDescribed(from, typeid(Kind), wanted, reader).release()));
}

/// The same as a field: `std::shared_ptr<const Tuning> FIELD(tuning);`
template <class Kind>
struct TypeIo<std::shared_ptr<const Kind>> {
    static void Read(const Value& from, std::shared_ptr<const Kind>& to, Reader& reader) {
        to = ReadKind<const Kind>(from, "record", reader);
    }
};

}  // namespace engine
