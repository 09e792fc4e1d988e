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

    // All of these stand in Value.cpp: they would cost each file that includes this a tenth of a second.
    Value() noexcept;
    Value(bool value);
    Value(int value);
    Value(int64_t value);
    Value(float value);
    Value(double value);
    Value(const char* text);
    Value(std::string text);
    Value(List items);
    Value(Map members);
    Value(const Value&);
    Value(Value&&) noexcept;
    Value& operator=(const Value&);
    Value& operator=(Value&&) noexcept;
    ~Value();

    /// `name` is what messages call the text, usually its file.
    static Value Parse(std::string_view text, const std::string& name);
    static Value ParseFile(const std::string& path);

    // Null when it is something else.
    const bool* AsBool() const;
    const int64_t* AsInt() const;
    const std::string* AsText() const;
    const List* AsList() const;
    const Map* AsMap() const;
    List* AsList();
    Map* AsMap();
    bool IsNull() const;
    bool IsNumber() const;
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
