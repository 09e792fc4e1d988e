#pragma once

#include <memory>

#include "engine/data/Class.h"

namespace engine {

/// Makes what data says, such as {type: "ShakeTrack", strength: 2}. Null after a mistake: what was wanted is named
/// there.
std::unique_ptr<Described> ReadDescribed(const Value& from, bool (*isWanted)(const Described&), const char* wanted,
                                         Reader& reader);

/// One of several classes, by its name in the data: `ReadKind<CutsceneTrack>(from, "track", reader)`.
template <class Kind>
std::unique_ptr<Kind> ReadKind(const Value& from, const char* wanted, Reader& reader) {
    const auto isWanted = [](const Described& made) { return dynamic_cast<const Kind*>(&made) != nullptr; };
    return std::unique_ptr<Kind>(dynamic_cast<Kind*>(ReadDescribed(from, isWanted, wanted, reader).release()));
}

/// The same as a field: `std::shared_ptr<const Tuning> FIELD(tuning);`
template <class Kind>
struct TypeIo<std::shared_ptr<const Kind>> {
    static void Read(const Value& from, std::shared_ptr<const Kind>& to, Reader& reader) {
        to = ReadKind<const Kind>(from, "record", reader);
    }
};

}  // namespace engine
