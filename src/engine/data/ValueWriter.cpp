/*
 * Turns a Value back into text that the parser can read. Writer visits the variant, and the
 * overload for its type appends to `out`; lists and maps share WriteGroup, which calls back for
 * each item and so descends. One flag decides between a single line and an indented layout.
 */
#include <charconv>
#include <cmath>
#include <cstdio>

#include "engine/data/Value.h"

namespace engine {

class Writer {
public:
    explicit Writer(bool pretty) : pretty(pretty) {}

    void Write(const Value& value) {
        std::visit([this](const auto& content) { Write(content); }, value.content);
    }

    std::string out;

private:
    void Write(std::monostate) { out += "null"; }
    void Write(bool value) { out += value ? "true" : "false"; }
    void Write(int64_t value) { out += std::to_string(value); }
    void Write(float value) {
        char text[32];
        // snprintf returns the length, which marks the end of the digits.
        WriteNumber(value, text, text + std::snprintf(text, sizeof text, "%.7g", value));
    }
    void Write(double value) {
        char text[32];
        // Gives the shortest digits that read back as the same double; these fit in 32 letters.
        WriteNumber(value, text, std::to_chars(text, text + sizeof text, value).ptr);
    }
    void Write(const std::string& text);
    void Write(const Value::List& items) {
        WriteGroup(items, '[', ']', [this](const Value& item) { Write(item); });
    }
    void Write(const Value::Map& members) {
        WriteGroup(members, '{', '}', [this](const Value::Member& member) {
            Write(member.name);
            out += pretty ? ": " : ":";
            Write(member.value);
        });
    }

    void WriteNumber(double value, const char* text, const char* end);
    template <class Items, class WriteItem>
    void WriteGroup(const Items& items, char open, char close, WriteItem writeItem);
    void NewLine() {
        if (pretty) out.append(1, '\n').append(depth * 2, ' ');
    }

    const bool pretty;
    int depth = 0;
};

void Writer::Write(const std::string& text) {
    out += '"';
    for (const char c : text) {
        if (c == '"' || c == '\\') {
            out += '\\';
            out += c;
        } else if (static_cast<unsigned char>(c) < 0x20) {
            char code[8];
            // The format for a line break has no place for `c`, which is then ignored. The longest
            // code has six letters and its final zero.
            std::snprintf(code, sizeof code, c == '\n' ? "\\n" : "\\u%04x", c);
            out += code;
        } else {
            out += c;
        }
    }
    out += '"';
}

void Writer::WriteNumber(double value, const char* text, const char* end) {
    if (!std::isfinite(value)) {
        // The same words that the parser knows.
        out += std::isnan(value) ? "NaN" : value < 0 ? "-Infinity" : "Infinity";
        return;
    }
    const std::string_view digits(text, end - text);
    out += digits;
    // Keeps the kind: 3.0 comes out as "3", which would be read back as a whole number.
    if (digits.find_first_of(".e") == std::string_view::npos) out += ".0";
}

template <class Items, class WriteItem>
void Writer::WriteGroup(const Items& items, char open, char close, WriteItem writeItem) {
    out += open;
    ++depth;
    const char* separator = "";
    for (const auto& item : items) {
        out += separator;
        separator = ",";
        NewLine();
        writeItem(item);
    }
    // Lowered before the line break, so that the closing bracket lines up with the line that
    // opened the group. An empty group stays "[]".
    --depth;
    if (!items.empty()) NewLine();
    out += close;
}

std::string Value::Write() const {
    Writer writer(false);
    writer.Write(*this);
    // A member is not moved by a plain return, so this saves a copy.
    return std::move(writer.out);
}

std::string Value::WritePretty() const {
    Writer writer(true);
    writer.Write(*this);
    return std::move(writer.out) + "\n";
}

}  // namespace engine
