#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

/// A mistake in a data file; the text names file and line.
class DataError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// What a data file holds: JSON5, that is JSON with comments, bare keys and trailing commas. Members keep their order.
class Value {
public:
    struct Member;
    using List = std::vector<Value>;
    using Map = std::vector<Member>;

    Value() = default;
    Value(bool value) : content(value) {}
    Value(int value) : content(int64_t{value}) {}
    Value(int64_t value) : content(value) {}
    Value(float value) : content(value) {}
    Value(double value) : content(value) {}
    Value(const char* text) : content(std::string(text)) {}
    Value(std::string text) : content(std::move(text)) {}
    Value(List items) : content(std::move(items)) {}
    Value(Map members) : content(std::move(members)) {}

    /// `name` is what messages call the text, usually its file.
    static Value Parse(std::string_view text, const std::string& name);
    static Value ParseFile(const std::string& path);

    bool IsNull() const { return content.index() == 0; }
    const bool* AsBool() const { return std::get_if<bool>(&content); }
    const int64_t* AsInt() const { return std::get_if<int64_t>(&content); }
    const std::string* AsText() const { return std::get_if<std::string>(&content); }
    const List* AsList() const { return std::get_if<List>(&content); }
    const Map* AsMap() const { return std::get_if<Map>(&content); }
    List* AsList() { return std::get_if<List>(&content); }
    Map* AsMap() { return std::get_if<Map>(&content); }
    bool IsNumber() const { return content.index() >= 2 && content.index() <= 4; }
    double Number() const;  ///< 0 for what is no number

    /// The member of that name, or null; also null for what is no map.
    const Value* Find(std::string_view name) const;
    /// Adds the member or replaces its value; turns null into a map.
    void Set(std::string name, Value value);

    /// "a number", "a text" ...: for messages.
    const char* KindName() const;
    int Line() const { return line; }

    /// On one line, as strict JSON; floats with 7 digits and always with "." or an exponent.
    std::string Write() const;
    /// On many lines, for people.
    std::string WritePretty() const;

private:
    friend class Parser;
    friend class Writer;
    std::variant<std::monostate, bool, int64_t, float, double, std::string, List, Map> content;
    int line = 0;  // 0: made by the program
};

struct Value::Member {
    std::string name;
    Value value;
};

}  // namespace engine
