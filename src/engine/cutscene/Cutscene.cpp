#include "engine/cutscene/Cutscene.h"

#include "engine/data/Value.h"
#include "engine/math/Scalar.h"

namespace engine {

std::vector<std::unique_ptr<CutsceneTrack>> Cutscene::CopyTracks() const {
    std::vector<std::unique_ptr<CutsceneTrack>> copies;
    for (const auto& track : tracks) {
        const Class& type = track->GetClass();
        copies.emplace_back(dynamic_cast<CutsceneTrack*>(type.Create()));
        const void* const from = dynamic_cast<const void*>(track.get());
        void* const to = dynamic_cast<void*>(copies.back().get());
        for (const Field& field : type.GetDescription().Fields()) field.type().copy(field.In(from), field.In(to));
    }
    return copies;
}

namespace {

std::unique_ptr<CutsceneTrack> ReadTrack(const Value& from, Reader& reader) {
    const Value* const name = from.Find("type");
    if (!name || !name->AsText()) {
        reader.Mistake(from, "a track needs its \"type\"");
        return nullptr;
    }
    const Class* const type = Class::Find(*name->AsText());
    std::unique_ptr<Described> created(type && !type->IsAbstract() ? type->Create() : nullptr);
    auto* const track = dynamic_cast<CutsceneTrack*>(created.get());
    if (!track) {
        reader.Mistake(*name, "no kind of track is named \"" + *name->AsText() + "\"" + Class::WhyNot(*name->AsText()));
        return nullptr;
    }
    const Reader::Place place(reader, type->Name());
    void* const whole = dynamic_cast<void*>(track);
    for (const auto& [field, value] : *from.AsMap()) {
        if (field != "type") type->GetDescription().ReadField(field, value, whole, reader);
    }
    created.release();
    return std::unique_ptr<CutsceneTrack>(track);
}

}  // namespace

void TypeIo<Cutscene>::Read(const Value& from, Cutscene& to, Reader& reader) {
    const Value* const tracks = from.Find("tracks");
    if (!tracks || !tracks->AsList()) return reader.WrongKind(from, "a cutscene with a list of \"tracks\"");
    for (const Value& each : *tracks->AsList()) {
        if (auto track = ReadTrack(each, reader)) to.tracks.push_back(std::move(track));
    }
    for (const auto& track : to.tracks) to.duration = Max(to.duration, track->End());
    if (const Value* duration = from.Find("duration")) TypeIo<float>::Read(*duration, to.duration, reader);
}

}  // namespace engine
