/*
 * Reads JSON5 text into a Value by recursive descent, in one pass and with one letter of lookahead
 * in most places. ParseValue skips space, notes the line and lets ParseContent choose by the first
 * letter; lists and maps come back to ParseValue for their items. All steps share the position
 * `at` and the count `line`, so whatever passes a line break must count it. The first mistake
 * throws a DataError and ends the parse.
 */
#include <algorithm>
#include <charconv>
#include <fstream>
#include <limits>

#include "engine/data/Value.h"

namespace engine {

namespace {

// Each group takes more of the call stack, so this also bounds the recursion. 200 groups within
// each other pass, the next one fails.
constexpr int Deepest = 200;  // groups within groups; a file nested deeper is damaged

bool IsNameLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '$';
}

// Code points above 0x7f take two to four bytes, the first of which tells how many. 0xe9 becomes
// 0xc3 0xa9: the upper bits give 3, the lower six give 0x29.
void AppendUtf8(uint32_t code, std::string& out) {
    if (code < 0x80) {
        out += static_cast<char>(code);
    } else if (code < 0x800) {
        out += static_cast<char>(0xc0 | code >> 6);
        out += static_cast<char>(0x80 | (code & 63));
    } else if (code < 0x10000) {
        out += static_cast<char>(0xe0 | code >> 12);
        out += static_cast<char>(0x80 | (code >> 6 & 63));
        out += static_cast<char>(0x80 | (code & 63));
    } else {
        out += static_cast<char>(0xf0 | code >> 18);
        out += static_cast<char>(0x80 | (code >> 12 & 63));
        out += static_cast<char>(0x80 | (code >> 6 & 63));
        out += static_cast<char>(0x80 | (code & 63));
    }
}

}  // namespace

class Parser {
public:
    Parser(std::string_view text, const std::string& name) : text(text), name(name) {}

    Value ParseAll() {
        Value value = ParseValue();
        // Space and comments may still follow the value, but nothing else.
        SkipSpace();
        if (at < text.size()) Fail("something follows the end");
        return value;
    }

private:
    [[noreturn]] void Fail(const std::string& message) const {
        throw DataError(name + ":" + std::to_string(line) + ": " + message);
    }

    // A zero byte in the text looks the same as the end, which is why the messages compare `at`
    // with the size.
    char Peek() const { return at < text.size() ? text[at] : '\0'; }
    bool Take(char c) {
        if (at >= text.size() || text[at] != c) return false;
        ++at;
        return true;
    }

    void SkipSpace() {
        for (; at < text.size(); ++at) {
            const char c = text[at];
            if (c == '\n') {
                ++line;
            } else if (c == '/' && at + 1 < text.size() && text[at + 1] == '/') {
                // Stops one letter before the line break, so that the loop's step lands on it and
                // it is counted. Without a break, find gives npos, and min makes that the end of
                // the text.
                at = std::min(text.find('\n', at), text.size()) - 1;
            } else if (c == '/' && at + 1 < text.size() && text[at + 1] == '*') {
                SkipBlockComment();
            } else if (c != ' ' && c != '\t' && c != '\r') {
                return;
            }
        }
    }

    /// Ends on the comment's last letter.
    void SkipBlockComment() {
        const size_t end = text.find("*/", at + 2);
        if (end == std::string_view::npos) Fail("a comment has no end");
        line += static_cast<int>(std::count(text.begin() + at, text.begin() + end, '\n'));
        at = end + 1;
    }

    Value ParseValue() {
        SkipSpace();
        // Taken after the space and before the content, so that a group carries the line where it
        // opens and not the one where it ends.
        const int firstLine = line;
        Value value = ParseContent();
        value.line = firstLine;
        return value;
    }

    Value ParseContent() {
        const char c = Peek();
        if (c == '{') return ParseMap();
        if (c == '[') return ParseList();
        if (c == '"' || c == '\'') return ParseText();
        if (c == '-' || c == '+' || c == '.' || (c >= '0' && c <= '9')) return ParseNumber();
        const std::string word = ParseWord();
        if (word == "true") return true;
        if (word == "false") return false;
        if (word == "null") return {};
        if (word == "Infinity") return std::numeric_limits<float>::infinity();
        if (word == "NaN") return std::numeric_limits<float>::quiet_NaN();
        // The word is empty at the end of the text, or at a letter that starts no value, such as a
        // stray comma.
        if (word.empty()) Fail(at < text.size() ? "a value is missing" : "the file ends too early");
        Fail("\"" + word + "\" is no value; a text needs quotes");
    }

    std::string ParseWord() {
        const size_t start = at;
        while (at < text.size() && IsNameLetter(text[at])) ++at;
        return std::string(text.substr(start, at - start));
    }

    /// Items with commas between them; the last may have one too.
    template <class ParseItem>
    void ParseGroup(char close, ParseItem parseItem) {
        // Not lowered again when something fails, as the exception gives up the whole parse.
        if (++depth > Deepest) Fail("too many groups within groups");
        // Passes the opening bracket, at which the caller has only looked.
        ++at;
        // Looking for the end before each item admits both an empty group and a comma after the
        // last item.
        for (SkipSpace(); !Take(close); SkipSpace()) {
            parseItem();
            SkipSpace();
            // Without a comma the closing bracket must come next; it is left for the loop's head
            // to take.
            if (!Take(',') && Peek() != close) {
                Fail(at < text.size() ? "a comma or \"" + std::string(1, close) + "\" is missing"
                                      : "the file ends too early");
            }
        }
        --depth;
    }

    Value ParseList() {
        Value::List items;
        ParseGroup(']', [&] { items.push_back(ParseValue()); });
        return items;
    }

    Value ParseMap() {
        Value::Map members;
        ParseGroup('}', [&] {
            std::string key = Peek() == '"' || Peek() == '\'' ? ParseText() : ParseWord();
            SkipSpace();
            if (!Take(':')) Fail(at < text.size() ? "a name and \":\" are missing" : "the file ends too early");
            members.push_back({std::move(key), ParseValue()});
        });
        CheckNames(members);
        return members;
    }

    // Sorting brings equal names side by side: b, a, b becomes a, b, b. The views point into
    // `members`, which must stay unchanged meanwhile. The message has the line of the closing
    // bracket, since that is where the parser stands by now.
    void CheckNames(const Value::Map& members) const {
        std::vector<std::string_view> names;
        names.reserve(members.size());
        for (const Value::Member& member : members) names.push_back(member.name);
        std::sort(names.begin(), names.end());
        const auto twice = std::adjacent_find(names.begin(), names.end());
        if (twice != names.end()) Fail("\"" + std::string(*twice) + "\" stands twice in the group that ends here");
    }

    Value ParseNumber() {
        const size_t start = at;
        if (Take('+') || Take('-')) {
            // A signed infinity is taken here, as the scan for digits below is for finite numbers;
            // without a sign, ParseContent has it as a word.
            if (Peek() == 'I') {
                if (ParseWord() != "Infinity") Fail("a number is missing");
                const float infinity = std::numeric_limits<float>::infinity();
                return text[start] == '-' ? -infinity : infinity;
            }
        }
        // Takes more than a number can hold, so that the message for "12abc" shows all of it. The
        // signs are for exponents, as in "1e-5".
        while (at < text.size() && (IsNameLetter(text[at]) || text[at] == '.' || text[at] == '-' || text[at] == '+'))
            ++at;
        std::string_view digits = text.substr(start, at - start);
        // from_chars takes a minus but no plus.
        if (digits[0] == '+') digits.remove_prefix(1);
        const char* end = digits.data() + digits.size();

        int64_t whole = 0;
        // "0x1F" is read from behind the prefix in base 16 and gives 31. A minus before the prefix
        // is refused.
        const bool isHex = digits.size() > 2 && digits[0] == '0' && (digits[1] == 'x' || digits[1] == 'X');
        const auto asInt = std::from_chars(digits.data() + (isHex ? 2 : 0), end, whole, isHex ? 16 : 10);
        // Counts only if every letter was used: "1.5" stops at the point and is tried as a double.
        // So is a decimal too big for 64 bits, at the cost of its last digits.
        if (asInt.ec == std::errc() && asInt.ptr == end) return whole;
        double number = 0;
        const auto asDouble = std::from_chars(digits.data(), end, number);
        if (isHex || asDouble.ec != std::errc() || asDouble.ptr != end)
            Fail("\"" + std::string(digits) + "\" is no number");
        return number;
    }

    std::string ParseText() {
        const char quote = text[at++];
        std::string out;
        for (;;) {
            // Plain stretches are copied in one go and byte for byte, so UTF-8 passes unchanged.
            const size_t start = at;
            while (at < text.size() && text[at] != quote && text[at] != '\\' && text[at] != '\n') ++at;
            out += text.substr(start, at - start);
            if (at >= text.size() || text[at] == '\n') Fail("a text has no closing quote");
            // The letter here is the closing quote or a backslash, and either way it is passed.
            if (text[at++] == quote) return out;
            ParseEscape(out);
        }
    }

    void ParseEscape(std::string& out) {
        if (at >= text.size()) Fail("a text has no closing quote");
        const char c = text[at++];
        switch (c) {
            case 'n':
                out += '\n';
                break;
            case 't':
                out += '\t';
                break;
            case 'r':
                out += '\r';
                break;
            case 'b':
                out += '\b';
                break;
            case 'f':
                out += '\f';
                break;
            case 'u':
                AppendUtf8(ParseCodePoint(), out);
                break;
            case '\n':
                ++line;
                break;  // the text goes on in the next line
            // Quotes, backslashes and slashes stand for themselves, and so does any letter without
            // a meaning of its own.
            default:
                out += c;
        }
    }

    uint32_t ParseCodePoint() {
        const uint32_t first = ParseHex4();
        if (first < 0xd800 || first > 0xdfff) return first;
        // Letters beyond 0xffff come as two halves, the upper one first: d83d and de00 give
        // 0x10000 + 0xf400 + 0x200 = 0x1f600.
        if (first < 0xdc00 && text.substr(at, 2) == "\\u") {
            at += 2;
            const uint32_t second = ParseHex4();
            if (second >= 0xdc00 && second <= 0xdfff) return 0x10000 + ((first - 0xd800) << 10) + (second - 0xdc00);
        }
        // Reached by a lower half that comes first, and by an upper half without a lower one
        // behind it.
        Fail("half a letter stands in a text");
    }

    uint32_t ParseHex4() {
        uint32_t code = 0;
        // substr throws when it starts beyond the end; min prevents that, and too few digits are
        // reported below.
        const std::string_view digits = text.substr(std::min(at, text.size()), 4);
        const auto result = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
        if (digits.size() < 4 || result.ptr != digits.data() + 4) Fail("\\u needs four digits");
        at += 4;
        return code;
    }

    const std::string_view text;
    // Only a reference: the string must outlive the parser, which Parse ensures by using it within
    // one expression.
    const std::string& name;
    size_t at = 0;
    int line = 1;
    int depth = 0;
};

Value Value::Parse(std::string_view text, const std::string& name) { return Parser(text, name).ParseAll(); }

Value Value::ParseFile(const std::string& path) {
    // Binary, so that the bytes arrive unchanged; SkipSpace passes over the '\r' of Windows line
    // ends.
    std::ifstream file(path, std::ios::binary);
    if (!file) throw DataError(path + ": can't be opened");
    const std::string text((std::istreambuf_iterator<char>(file)), {});
    if (file.bad()) throw DataError(path + ": can't be read");
    // The text may go after this, as the values hold copies of their strings.
    return Parse(text, path);
}

}  // namespace engine
