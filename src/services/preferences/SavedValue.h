#pragma once

#include "engine/data/Value.h"
#include "services/preferences/SavedType.h"

namespace Vontra::Zan::Global::Preferences {

/// A value as saves hold it: {name: ..., "$type": ...} or {"$content": ..., "$type": ...}.
struct SavedValue {
    Value content;
    std::string type;  ///< its name

    SavedValue(const SavedType& type, const void* value);
    /// Throws a DataError for what is no such text.
    explicit SavedValue(const std::string& text);

    std::string Text() const;
    /// Numbers, flags and texts turn into each other. What else can't become that type throws a DataError. Parts that
    /// can't be read keep their default; these mistakes are the answer.
    std::vector<std::string> Read(const SavedType& as, void* to) const;
};

}  // namespace Vontra::Zan::Global::Preferences
