/*
 * Reads C++ values from data and writes them back, for the basic types, the engine's own small
 * types, enumerations, records and lists. Readers report what doesn't fit to the Reader and return
 * normally, so one pass can find several mistakes. Records and lists work on untyped memory: they
 * call the functions of a Type for each field or item, and these may lead back here for nested
 * data.
 */
#include "engine/data/Type.h"

#include <charconv>
#include <cmath>

#include "engine/base/DateTime.h"
#include "engine/data/Describe.h"
#include "engine/data/Enum.h"
#include "engine/data/Value.h"
#include "engine/math/Bounds.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/math/Rect.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

template <class T>
void ReadNumber(const Value& from, T& to, Reader& reader) {
    // After a mistake `to` keeps its value, so a field stays at its default.
    if (!from.IsNumber()) return reader.WrongKind(from, "a number");
    to = static_cast<T>(from.Number());
}

/// The numbers of a list of exactly `size`, or nothing after a mistake.
template <size_t size>
bool ReadNumbers(const Value& from, float (&to)[size], const char* expected, Reader& reader) {
    // `size` comes from the caller's array: a float[3] accepts a list of exactly three entries.
    const Value::List* items = from.AsList();
    if (!items || items->size() != size) {
        reader.WrongKind(from, expected);
        return false;
    }
    for (size_t i = 0; i < size; ++i) ReadNumber((*items)[i], to[i], reader);
    return true;
}

template <class T>
void ReadParsed(const Value& from, T& to, const char* expected, Reader& reader) {
    // Something other than a text and a text that can't be parsed end in the same message, and
    // `to` is left alone.
    const std::string* text = from.AsText();
    const auto parsed = text ? T::Parse(*text) : std::nullopt;
    if (!parsed) return reader.WrongKind(from, expected);
    to = *parsed;
}

Value List(std::initializer_list<float> numbers) { return Value::List(numbers.begin(), numbers.end()); }

}  // namespace

void TypeIo<bool>::Read(const Value& from, bool& to, Reader& reader) {
    if (auto flag = from.AsBool()) {
        to = *flag;
    } else {
        reader.WrongKind(from, "true or false");
    }
}
void TypeIo<bool>::Write(const bool& from, Value& to) { to = from; }

void TypeIo<int64_t>::Read(const Value& from, int64_t& to, Reader& reader) {
    if (auto number = from.AsInt()) {
        to = *number;
    } else {
        reader.WrongKind(from, "a whole number");
    }
}
void TypeIo<int64_t>::Write(const int64_t& from, Value& to) { to = from; }

void TypeIo<int>::Read(const Value& from, int& to, Reader& reader) {
    const int64_t* number = from.AsInt();
    if (!number) return reader.WrongKind(from, "a whole number");
    // Values are held in 64 bits, so 3000000000 is a whole number there but doesn't fit an int;
    // the cast below would change it.
    if (*number < INT32_MIN || *number > INT32_MAX) return reader.Mistake(from, "the number is too large");
    to = static_cast<int>(*number);
}
void TypeIo<int>::Write(const int& from, Value& to) { to = from; }

void TypeIo<float>::Read(const Value& from, float& to, Reader& reader) { ReadNumber(from, to, reader); }
void TypeIo<float>::Write(const float& from, Value& to) { to = from; }

void TypeIo<double>::Read(const Value& from, double& to, Reader& reader) { ReadNumber(from, to, reader); }
void TypeIo<double>::Write(const double& from, Value& to) { to = from; }

void TypeIo<std::string>::Read(const Value& from, std::string& to, Reader& reader) {
    if (auto text = from.AsText()) {
        to = *text;
    } else {
        reader.WrongKind(from, "a text");
    }
}
void TypeIo<std::string>::Write(const std::string& from, Value& to) { to = from; }

void TypeIo<DateTime>::Read(const Value& from, DateTime& to, Reader& reader) {
    ReadParsed(from, to, "a date like \"2030-01-31 12:00\"", reader);
}
void TypeIo<DateTime>::Write(const DateTime& from, Value& to) { to = from.Text(); }

void TypeIo<TimeSpan>::Read(const Value& from, TimeSpan& to, Reader& reader) {
    ReadParsed(from, to, "a time like \"12:30:00\"", reader);
}
void TypeIo<TimeSpan>::Write(const TimeSpan& from, Value& to) { to = from.Text(); }

void TypeIo<Vec2>::Read(const Value& from, Vec2& to, Reader& reader) {
    float v[2];
    if (ReadNumbers(from, v, "[x, y]", reader)) to = {v[0], v[1]};
}
void TypeIo<Vec2>::Write(const Vec2& from, Value& to) { to = List({from.x, from.y}); }

void TypeIo<Vec3>::Read(const Value& from, Vec3& to, Reader& reader) {
    float v[3];
    if (ReadNumbers(from, v, "[x, y, z]", reader)) to = {v[0], v[1], v[2]};
}
void TypeIo<Vec3>::Write(const Vec3& from, Value& to) { to = List({from.x, from.y, from.z}); }

void TypeIo<Quat>::Read(const Value& from, Quat& to, Reader& reader) {
    float v[3];
    if (ReadNumbers(from, v, "[pitch, yaw, roll] in degrees", reader)) to = Quat::Euler(v[0], v[1], v[2]);
}
// The counterpart of Read: three angles go into the data, not the four parts of the quaternion.
void TypeIo<Quat>::Write(const Quat& from, Value& to) {
    const Vec3 angles = from.EulerAngles();
    to = List({angles.x, angles.y, angles.z});
}

void TypeIo<Rect>::Read(const Value& from, Rect& to, Reader& reader) {
    float v[4];
    if (ReadNumbers(from, v, "[x, y, width, height]", reader)) to = {v[0], v[1], v[2], v[3]};
}
void TypeIo<Rect>::Write(const Rect& from, Value& to) { to = List({from.x, from.y, from.width, from.height}); }

void TypeIo<Bounds>::Read(const Value& from, Bounds& to, Reader& reader) {
    const Value *center = from.Find("center"), *size = from.Find("size");
    if (!center || !size) return reader.WrongKind(from, "{center: [x, y, z], size: [x, y, z]}");
    Vec3 whole;
    TypeIo<Vec3>::Read(*center, to.center, reader);
    TypeIo<Vec3>::Read(*size, whole, reader);
    // Data gives the whole size, but Bounds holds half of it: a size of [2, 4, 6] becomes [1, 2,
    // 3]. Write doubles it again, and the two must stay in step.
    to.half = whole / 2;
}
void TypeIo<Bounds>::Write(const Bounds& from, Value& to) {
    Value center, size;
    TypeIo<Vec3>::Write(from.center, center);
    TypeIo<Vec3>::Write(from.half * 2, size);
    to = Value::Map{{"center", std::move(center)}, {"size", std::move(size)}};
}

void TypeIo<Color>::Read(const Value& from, Color& to, Reader& reader) {
    const std::string* text = from.AsText();
    uint32_t code = 0;
    // At most eight hexadecimal digits fit into 32 bits, so the number can't overflow.
    if (text && (text->size() == 6 || text->size() == 8)) {
        const char* const end = text->data() + text->size();
        // Parsing stops at the first character that is no hexadecimal digit, so only a text made
        // up of digits reaches the end; "ff88zz" stops after four.
        if (std::from_chars(text->data(), end, code, 16).ptr == end) {
            // With eight digits the last two are the alpha: "ff880080" splits into ff8800 and 80,
            // which is 128 / 255, about 0.5.
            to = text->size() == 6 ? Color::Hex(code) : Color::Hex(code >> 8, static_cast<float>(code & 255) / 255);
            return;
        }
    }
    reader.WrongKind(from, "a colour such as \"ff8800\"");
}
void TypeIo<Color>::Write(const Color& from, Value& to) {
    char text[12];
    // Clamping keeps each part at two digits. Without it, a part of 2 would become 510, or "1fe",
    // and shift all digits after it.
    const auto byte = [](float part) { return RoundToInt(Clamp01(part) * 255); };
    std::snprintf(text, sizeof text, "%02x%02x%02x%02x", byte(from.r), byte(from.g), byte(from.b), byte(from.a));
    // An opaque colour is cut to six digits: "ff8800ff" becomes "ff8800". An alpha of 0.999 also
    // rounds to ff but keeps its eight digits.
    if (from.a >= 1) text[6] = '\0';
    to = text;
}

void TypeIo<Curve>::Read(const Value& from, Curve& to, Reader& reader) {
    if (from.IsNumber()) {
        to = Curve(static_cast<float>(from.Number()));
        return;
    }
    const Value::List* items = from.AsList();
    if (!items) return reader.WrongKind(from, "a number or a list of [time, value]");
    // Keys are gathered here first, so a malformed key leaves `to` as it was.
    std::vector<Curve::Key> keys;
    bool hasSlopes = false;
    for (const Value& item : *items) {
        const Value::List* key = item.AsList();
        if (!key || (key->size() != 2 && key->size() != 4)) {
            return reader.WrongKind(item, "[time, value] or [time, value, slopeIn, slopeOut]");
        }
        // Zeros stand in for slopes that a key doesn't give, and for entries that are no numbers.
        float numbers[4] = {};
        for (size_t i = 0; i < key->size(); ++i) ReadNumber((*key)[i], numbers[i], reader);
        // A single key with four numbers decides for the whole list: in [[0, 0], [1, 5, 2, 2]] the
        // first key gets slopes of 0. Only when no key has slopes does Curve::Linear take the
        // list.
        hasSlopes |= key->size() == 4;
        keys.push_back({numbers[0], numbers[1], numbers[2], numbers[3]});
    }
    to = hasSlopes ? Curve(std::move(keys)) : Curve::Linear(std::move(keys));
}
void TypeIo<Curve>::Write(const Curve& from, Value& to) {
    Value::List keys;
    // Slopes are written for each key, so reading them back takes the branch that keeps them as
    // they are.
    for (const Curve::Key& key : from.Keys()) keys.push_back(List({key.time, key.value, key.in, key.out}));
    to = std::move(keys);
}

void TypeIo<Gradient>::Read(const Value& from, Gradient& to, Reader& reader) {
    if (from.AsText()) {
        Color color;
        TypeIo<Color>::Read(from, color, reader);
        to = Gradient(color);
        return;
    }
    const Value::List* items = from.AsList();
    if (!items) return reader.WrongKind(from, "a colour or a list of [time, colour]");
    std::vector<Gradient::Key> keys;
    for (const Value& item : *items) {
        const Value::List* key = item.AsList();
        if (!key || key->size() != 2) return reader.WrongKind(item, "[time, colour]");
        // The key is added first and then filled in place, so a wrong time or colour is reported
        // without ending the list.
        keys.emplace_back();
        ReadNumber((*key)[0], keys.back().time, reader);
        TypeIo<Color>::Read((*key)[1], keys.back().color, reader);
    }
    to = Gradient(std::move(keys));
}
void TypeIo<Gradient>::Write(const Gradient& from, Value& to) {
    Value::List keys;
    for (const Gradient::Key& key : from.Keys()) {
        Value color;
        TypeIo<Color>::Write(key.color, color);
        keys.push_back(Value::List{key.time, std::move(color)});
    }
    to = std::move(keys);
}

int ReadEnum(const Value& from, int current, const EnumNames& names, Reader& reader) {
    const std::string* text = from.AsText();
    if (!text) {
        reader.WrongKind(from, "a name");
        return current;
    }
    // Hands back the member's value as a plain int, which the template in Type.h casts to the
    // enumeration. After a mistake it gets `current` back, so the field doesn't change.
    if (const EnumNames::Member* member = names.Find(*text)) return member->value;
    std::vector<std::string_view> known;
    for (const EnumNames::Member& member : names.Members()) known.push_back(member.name);
    reader.Mistake(from, "unknown name \"" + *text + "\"" + DidYouMean(*text, known));
    return current;
}
// Where members share a value, the first one's name is written. In ENUM(Criminal, MeleeHitNPC = 0)
// both are 0, so 0 becomes "Criminal", which reads back as the same value.
void WriteEnum(int value, const EnumNames& names, Value& to) { to = names.NameOf(value); }

void ReadRecord(const Value& from, void* to, const Description& description, Reader& reader) {
    const Value::Map* members = from.AsMap();
    if (!members) return reader.WrongKind(from, "a group of fields");
    // Goes by the members in the data, not by the fields of the record: a field that the data
    // leaves out keeps the value it had before.
    for (const Value::Member& member : *members) description.ReadField(member.name, member.value, to, reader);
}
void WriteRecord(const void* from, const Description& description, Value& to) {
    Value::Map members;
    for (const Field& field : description.Fields()) {
        // The member is added with a null value, which the field's type then overwrites. For a
        // type without a Write it stays null.
        members.push_back({field.name, {}});
        field.type().write(field.In(from), members.back().value);
    }
    to = std::move(members);
}

void ReadList(const Value& from, void* list, const Type& item, void* (*resize)(void* list, size_t size), size_t itemSize,
              Reader& reader) {
    const Value::List* items = from.AsList();
    if (!items) return reader.WrongKind(from, "a list");
    // The item's C++ type is unknown here, so the caller's `resize` makes the items and returns
    // the address of the first. It clears the list before, so nothing of the old content remains
    // and each item starts from its default.
    char* to = static_cast<char*>(resize(list, items->size()));
    for (const Value& value : *items) {
        item.read(value, to, reader);
        // Steps in bytes: items of 12 bytes lie at 0, 12 and 24. With an empty list the loop
        // doesn't run, so it doesn't matter if the address is null.
        to += itemSize;
    }
}
void WriteList(const void* items, size_t size, const Type& item, size_t itemSize, Value& to) {
    // Made at full size at once, so that each item is written straight into its place.
    Value::List values(size);
    for (size_t i = 0; i < size; ++i) item.write(static_cast<const char*>(items) + i * itemSize, values[i]);
    to = std::move(values);
}

}  // namespace engine
