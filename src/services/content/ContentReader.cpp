#include "services/content/ContentReader.h"

#include <algorithm>
#include <unordered_set>

#include "engine/data/Kinds.h"

namespace Vontra::Zan::Global::Content {

namespace {

constexpr std::string_view Common = "all", Like = "like", Type = "type";

}  // namespace

void ContentReader::Add(const std::string& path, Value records, const Class* kind, const char* keys) {
    File& file = files.emplace_back(File{std::move(records), ObjectReader(path, templates), kind});
    const Value::Map* const members = file.records.AsMap();
    if (!members) return file.reader.WrongKind(file.records, "records by their keys");
    for (const auto& [name, fields] : *members) {
        const Reader::Place place(file.reader, name);
        if (!fields.AsMap()) {
            file.reader.WrongKind(fields, "the fields of a record");
            continue;
        }
        const Draft& draft = drafts.emplace_back(Draft{name, fields, file});
        if (name == Common) {
            file.common = &draft;
            continue;
        }
        const std::string complaint = file.reader.names && keys ? file.reader.names->Complaint(keys, name) : "";
        if (!complaint.empty()) file.reader.Mistake(fields, complaint);
        if (const auto [known, isNew] = byName.emplace(name, &draft); !isNew) {
            const Draft& first = *known->second;
            file.reader.Mistake(fields, "this record is there already, in " + first.file.reader.File() + ":" +
                                            std::to_string(first.fields.Line()));
        }
    }
}

Records ContentReader::Finish() {
    Records records;
    records.reserve(drafts.size());
    for (const Draft& draft : drafts) {
        if (draft.file.common == &draft) continue;
        if (auto record = Make(draft)) records.push_back(std::move(record));
    }
    ThrowMistakes();
    return records;
}

std::string ContentReader::PlaceOf(const IInfo& record) const {
    const Draft& draft = *byName.at(record.GetName());
    return draft.file.reader.File() + ":" + std::to_string(draft.fields.Line());
}

std::unique_ptr<const IInfo> ContentReader::Make(const Draft& draft) {
    const std::vector<const Draft*> lineage = LineageOf(draft);
    std::unique_ptr<Described> created = Create(lineage);
    auto* const record = dynamic_cast<IInfo*>(created.get());
    if (!record) return nullptr;
    created.release();
    record->name = draft.name;
    for (auto each = lineage.rbegin(); each != lineage.rend(); ++each) {
        Reader& reader = (*each)->file.reader;
        const Reader::Place place(reader, (*each)->name);
        ReadFields((*each)->fields, *record, reader, Like);
    }
    return std::unique_ptr<const IInfo>(record);
}

std::unique_ptr<Described> ContentReader::Create(const std::vector<const Draft*>& lineage) {
    const Draft& draft = *lineage.front();
    const Class* kind = draft.file.kind;
    const std::type_info& wanted = kind ? kind->CppType() : typeid(IInfo);
    const auto saysType = [](const Draft* each) { return each->fields.Find(Type); };
    if (const auto said = std::find_if(lineage.begin(), lineage.end(), saysType); said != lineage.end()) {
        const Value& name = *(*said)->fields.Find(Type);
        kind = name.AsText() ? Class::Find(*name.AsText(), wanted) : nullptr;
    }
    if (kind && !kind->IsAbstract()) return std::unique_ptr<Described>(kind->Create());

    std::string names;
    for (const Class* each : Class::All()) {
        if (!each->IsAbstract() && IsKindOf(each->CppType(), wanted))
            names.append(names.empty() ? "" : ", ").append(each->Name());
    }
    const Reader::Place place(draft.file.reader, draft.name);
    draft.file.reader.Mistake(draft.fields, "needs a \"type\" out of " + names);
    return nullptr;
}

std::vector<const ContentReader::Draft*> ContentReader::LineageOf(const Draft& draft) {
    std::vector<const Draft*> lineage;
    for (const Draft* each = &draft; each; each = FindBase(*each)) {
        if (std::find(lineage.begin(), lineage.end(), each) != lineage.end()) {
            const Reader::Place place(draft.file.reader, draft.name);
            draft.file.reader.Mistake(draft.fields, "is like itself in the end");
            break;
        }
        lineage.push_back(each);
    }
    return lineage;
}

const ContentReader::Draft* ContentReader::FindBase(const Draft& draft) {
    const Value* const name = draft.fields.Find(Like);
    if (!name) return draft.file.common == &draft ? nullptr : draft.file.common;
    const std::string key = name->AsText() ? *name->AsText() : "";
    if (const auto found = byName.find(key); found != byName.end()) return found->second;

    std::vector<std::string_view> known;
    for (const auto& [other, record] : byName) known.push_back(other);
    std::sort(known.begin(), known.end());
    const Reader::Place place(draft.file.reader, draft.name);
    draft.file.reader.Mistake(*name, "no record \"" + key + "\"" + DidYouMean(key, known));
    return nullptr;
}

void ContentReader::ThrowMistakes() {
    for (const File& file : files) {
        // Those of a record come again with each one that is like it.
        std::unordered_set<std::string_view> told;
        for (const std::string& mistake : file.reader.Mistakes()) {
            if (told.insert(mistake).second) mistakes.push_back(mistake);
        }
    }
    std::string all;
    for (const std::string& mistake : mistakes) all.append(all.empty() ? "" : "\n").append(mistake);
    if (!all.empty()) throw DataError(all);
}

}  // namespace Vontra::Zan::Global::Content
