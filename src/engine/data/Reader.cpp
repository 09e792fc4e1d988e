/*
 * Collects the mistakes met while a file is read, as finished lines of text, and suggests names
 * for misspelt ones. Place objects keep a stack of what is being read, and Mistake joins it into
 * the message. Reading goes on after a mistake until someone calls ThrowMistakes, which throws
 * them all as one DataError.
 */
#include "engine/data/Reader.h"

#include <algorithm>
#include <numeric>

#include "engine/data/Value.h"

namespace engine {

Reader::Reader(std::string file, UnknownFields unknown) : file(std::move(file)), unknown(unknown) {}

Reader::~Reader() = default;

// Only a view of the name is kept, so its text must outlive the Place. Places have to end in the
// reverse order of their making, as local variables do, since the destructor removes whatever is
// last.
Reader::Place::Place(Reader& reader, std::string_view name) : reader(reader) { reader.places.push_back(name); }

Reader::Place::~Place() { reader.places.pop_back(); }

void Reader::TakeMistakes(const Reader& other) {
    mistakes.insert(mistakes.end(), other.mistakes.begin(), other.mistakes.end());
}

void Reader::Mistake(const Value& at, const std::string& text) {
    std::string where;
    for (const std::string_view place : places) where.append(where.empty() ? "" : ".").append(place);
    const std::string line = at.Line() > 0 ? ":" + std::to_string(at.Line()) : "";
    mistakes.push_back(file + line + ": " + (where.empty() ? "" : where + ": ") + text);
}

void Reader::WrongKind(const Value& at, const char* expected) {
    Mistake(at, std::string("expected ") + expected + ", found " + at.KindName());
}

void Reader::ThrowMistakes() const {
    if (mistakes.empty()) return;
    std::string all;
    for (const std::string& mistake : mistakes) all.append(all.empty() ? "" : "\n").append(mistake);
    throw DataError(all);
}

namespace {

/// How many letters must change to make one word of the other.
size_t EditDistance(std::string_view a, std::string_view b) {
    // One row of the usual table is enough: after round i, row[j] is the distance from the first i
    // letters of `a` to the first j of `b`. `diagonal` saves the entry of the round before at j -
    // 1, which is already overwritten by then.
    std::vector<size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), size_t{0});
    for (size_t i = 1; i <= a.size(); ++i) {
        size_t diagonal = row[0];
        row[0] = i;
        for (size_t j = 1; j <= b.size(); ++j) {
            // Setting bit 32 makes "A" (65) equal to "a" (97), so a difference in case costs
            // nothing.
            const size_t replaced = diagonal + ((a[i - 1] | 32) != (b[j - 1] | 32));
            diagonal = row[j];
            row[j] = std::min({row[j] + 1, row[j - 1] + 1, replaced});
        }
    }
    return row[b.size()];
}

}  // namespace

std::string DidYouMean(std::string_view name, const std::vector<std::string_view>& known) {
    std::string_view nearest;
    // The limit grows with the name and must be undercut: 4 letters give 3, so up to 2 changes
    // pass; 9 letters give 5, so up to 4 do. Among equally near names the first one wins.
    size_t smallest = name.size() / 3 + 2;
    for (const std::string_view candidate : known) {
        const size_t distance = EditDistance(name, candidate);
        if (distance < smallest) {
            smallest = distance;
            nearest = candidate;
        }
    }
    return nearest.empty() ? "" : ", did you mean \"" + std::string(nearest) + "\"?";
}

}  // namespace engine
