#pragma once

#include "services/content/ContentReader.h"

namespace engine {
class Files;
}

namespace Vontra::Zan::Global::Content {

/// A category of content: a folder below data/content.
struct ContentList {
    const char* folder;
    const char* record;                          ///< the class that all its records have, or one above theirs
    const char* keys = nullptr;                  ///< the category of its keys in Keys.json5; null: any will do
    enum State { Whole, Partly } state = Whole;  ///< whole: all keys have records, as soon as one has
};

/// In the order of the catalogue.
extern const std::vector<ContentList> contentLists;

/// Throws a DataError with all mistakes, one a line.
Records ReadContent(const Files& files, Templates& templates);
/// The same, and what its records have to say of themselves.
Records CheckRecords(const Files& files, Templates& templates, std::vector<std::string>& complaints);

}  // namespace Vontra::Zan::Global::Content
