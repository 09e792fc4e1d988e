#include "engine/data/Describe.h"

#include <algorithm>

#include "engine/data/Reader.h"
#include "engine/data/TypeName.h"
#include "engine/data/Value.h"

namespace engine {

constinit thread_local Notes* Notes::current = nullptr;

namespace {

struct Note {
    const void* member;
    Field field;
    bool isOwn;  // of the class itself, not of a base
};

struct NotesOfClass : Notes {
    explicit NotesOfClass(const std::type_info& type) : type(type), outer(current) { current = this; }
    ~NotesOfClass() { current = outer; }

    const std::type_info& type;
    Notes* const outer;
    std::vector<Note> fields;
    std::vector<std::pair<const void*, const void*>> marks;
};

}  // namespace

void Notes::Add(const std::type_info& owner, const void* member, Field field) {
    auto& notes = static_cast<NotesOfClass&>(*this);
    // Records that the object holds as its state leave notes too; only its own class and bases count.
    if (IsKindOf(notes.type, owner)) notes.fields.push_back({member, field, notes.type == owner});
}

void Notes::AddMark(const void* member, const void* kind) {
    static_cast<NotesOfClass&>(*this).marks.emplace_back(member, kind);
}

Description::Description(const std::type_info& type, size_t size, void* (*create)(), void (*free)(void*)) {
    NotesOfClass notes(type);
    void* const sample = create();
    const auto offsetOf = [&](const void* member) { return static_cast<const char*>(member) - static_cast<char*>(sample); };
    for (const Note& note : notes.fields) {
        fields.push_back(note.field);
        fields.back().offset = offsetOf(note.member);
    }
    for (const auto& [member, kind] : notes.marks) {
        const std::ptrdiff_t offset = offsetOf(member);
        if (offset >= 0 && offset < static_cast<std::ptrdiff_t>(size)) marks.push_back({offset, kind});
    }
    const auto own = std::find_if(notes.fields.begin(), notes.fields.end(), [](const Note& note) { return note.isOwn; });
    firstOwn = static_cast<size_t>(own - notes.fields.begin());
    free(sample);
}

Description::~Description() = default;

const Field* Description::Find(std::string_view name) const {
    for (const Field& field : fields) {
        if (field.name == name) return &field;
    }
    return nullptr;
}

namespace {

/// A number, or all numbers of a list.
bool IsWithin(const Value& value, Range range) {
    if (const Value::List* items = value.AsList()) {
        return std::all_of(items->begin(), items->end(), [&](const Value& item) { return IsWithin(item, range); });
    }
    return !value.IsNumber() || (value.Number() >= range.low && value.Number() <= range.high);
}

/// A text, or all texts of a list.
void CheckNames(const Value& value, const char* kinds, Reader& reader) {
    if (const Value::List* items = value.AsList()) {
        for (const Value& item : *items) CheckNames(item, kinds, reader);
    } else if (value.AsText()) {
        const std::string complaint = reader.names->Complaint(kinds, *value.AsText());
        if (!complaint.empty()) reader.Mistake(value, complaint);
    }
}

}  // namespace

void Description::ReadField(std::string_view name, const Value& from, void* object, Reader& reader) const {
    const Field* field = Find(name);
    if (!field) {
        if (reader.SkipsUnknownFields()) return;
        std::vector<std::string_view> known;
        for (const Field& other : fields) known.push_back(other.name);
        reader.Mistake(from, "no field \"" + std::string(name) + "\"" + DidYouMean(name, known));
        return;
    }
    Reader::Place place(reader, field->name);
    if (!IsWithin(from, field->range)) {
        reader.Mistake(from, "must lie between " + Value(field->range.low).Write() + " and " +
                                 Value(field->range.high).Write());
        return;
    }
    const bool holdsNames = field->type == &TypeOf<std::string> || field->type == &TypeOf<std::vector<std::string>>;
    if (reader.names && field->unit && holdsNames) CheckNames(from, field->unit, reader);
    field->type().read(from, field->In(object), reader);
}

}  // namespace engine
