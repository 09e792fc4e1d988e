/*
 * Turns a value into a text that carries the name of its type, and back. Writing goes through the
 * constructor with a type and then Text; reading goes through the constructor with a text and then
 * Read, which compares the saved name with the wanted one and converts between simple types where
 * they differ.
 */
#include "services/preferences/SavedValue.h"

#include <algorithm>
#include <cmath>

#include "engine/base/DateTime.h"

namespace Vontra::Zan::Global::Preferences {

namespace {

constexpr const char* TypeName = "$type";
constexpr const char* ContentName = "$content";

/// What turns into each other.
bool IsSimple(const std::string& type) {
    static const std::vector names{SavedName<bool>::Get(),    SavedName<int>::Get(),    SavedName<int64_t>::Get(),
                                   SavedName<float>::Get(),   SavedName<double>::Get(), SavedName<std::string>::Get(),
                                   SavedName<DateTime>::Get()};
    return std::find(names.begin(), names.end(), type) != names.end();
}

int64_t ToWhole(double number) {
    const double whole = std::nearbyint(number);  // half to even
    // The negated comparison refuses NaN as well. 0x1p63 is one more than the largest int64_t, and
    // the cast below would be undefined for it.
    if (!(std::fabs(whole) < 0x1p63)) throw DataError("the number is too large");
    return static_cast<int64_t>(whole);
}

Value Convert(const Value& from, const SavedType& to) {
    // A number 5 becomes the text 5, while a text stays as it is.
    if (&to == &SavedTypeOf<std::string>()) return from.AsText() ? from : from.Write();
    if (&to == &SavedTypeOf<DateTime>()) return from;
    // The text 12 is parsed into the number 12, which then goes through the steps below; what
    // can't be parsed throws.
    if (const std::string* text = from.AsText()) return Convert(Value::Parse(*text, "a text"), to);
    if (!from.IsNumber() && !from.AsBool()) throw DataError(std::string("no number, but ") + from.KindName());

    const double number = from.AsBool() ? *from.AsBool() : from.Number();
    if (&to == &SavedTypeOf<bool>()) return number != 0;
    const bool becomesWhole = &to == &SavedTypeOf<int>() || &to == &SavedTypeOf<int64_t>();
    if (!becomesWhole) return number;
    // A whole number skips the way through double, which would turn 9007199254740993 into
    // 9007199254740992.
    return from.AsInt() ? from : ToWhole(number);
}

}  // namespace

SavedValue::SavedValue(const SavedType& type, const void* value) : type(type.name) { type.io.write(value, content); }

SavedValue::SavedValue(const std::string& text) {
    Value whole = Value::Parse(text, "a saved value");
    const Value* const name = whole.Find(TypeName);
    if (!name || !name->AsText()) throw DataError("a saved value without its type");
    type = *name->AsText();
    if (const Value* plain = whole.Find(ContentName)) {
        content = *plain;
    } else {
        std::erase_if(*whole.AsMap(), [](const Value::Member& member) { return member.name == TypeName; });
        content = std::move(whole);
    }
}

std::string SavedValue::Text() const {
    // The type joins the members of a record if neither special name is taken there; otherwise the
    // content is wrapped, so that reading gives it back unchanged. An int 5 becomes {"$content":
    // 5, "$type": "System.Int32"}.
    const bool hasRoomForType = content.AsMap() && !content.Find(TypeName) && !content.Find(ContentName);
    Value whole = hasRoomForType ? content : Value::Map{{ContentName, content}};
    whole.Set(TypeName, type);
    return whole.Write();
}

std::vector<std::string> SavedValue::Read(const SavedType& as, void* to) const {
    Reader reader("a saved value", Reader::UnknownFields::AreSkipped);
    if (type == as.name) {
        as.io.read(content, to, reader);
    } else if (IsSimple(type) && IsSimple(as.name)) {
        as.io.read(Convert(content, as), to, reader);
    } else {
        // Contents of lists and maps aren't converted by their names: a List<System.Int32> is no
        // List<System.Int64>.
        throw DataError("a value of the type " + type + " is no " + as.name);
    }
    const bool hasParts = content.AsMap() || content.AsList();
    // A record or a list is still worth having without some parts. A single value that can't be
    // read leaves nothing, so its mistake is thrown.
    if (!hasParts) reader.ThrowMistakes();
    return reader.Mistakes();
}

}  // namespace Vontra::Zan::Global::Preferences
