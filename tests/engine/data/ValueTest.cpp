/*
 * Parses data texts into a Value and writes them out again. The tests cover the liberties that the
 * format allows, the way from a Value to text and back, and the message and line for each kind of
 * malformed text.
 */
#include <doctest/doctest.h>

#include "engine/data/Value.h"

using namespace engine;

TEST_CASE("a data file may have comments, bare names and trailing commas") {
    const Value value = Value::Parse(R"(
        // a pistol
        {
            name: "Colt", /* in
            two lines */ 'price': 1e3, tiers: [1, -2, 0x10, .5,],
        })", "Pistol");
    CHECK(*value.Find("name")->AsText() == "Colt");
    CHECK(value.Find("price")->Number() == 1000);
    CHECK(value.Find("price")->Line() == 5);
    CHECK(value.Find("tiers")->Write() == "[1,-2,16,0.5]");
    CHECK(value.Find("colour") == nullptr);
}

TEST_CASE("what was written reads the same") {
    Value value;
    value.Set("text", "quote \" slash \\ line\n tab\t \xc3\xa9");
    value.Set("float", 0.1f);
    value.Set("whole float", 3.0f);
    // This is 2^53 + 1, which a double can't hold, so it must not pass through one.
    value.Set("long", int64_t{9007199254740993});
    value.Set("list", Value::List{true, Value(), Value::Map()});
    CHECK(value.Find("float")->Write() == "0.1");
    // The ".0" keeps a whole float apart from an integer.
    CHECK(value.Find("whole float")->Write() == "3.0");
    CHECK(Value::Parse(value.Write(), "written").Write() == value.Write());
    CHECK(Value::Parse(value.WritePretty(), "written").Write() == value.Write());
    // The first two escapes are halves of one letter and become four bytes of UTF-8; the third
    // becomes two.
    CHECK(*Value::Parse(R"("\ud83d\ude00\u00e9")", "escapes").AsText() == "\xf0\x9f\x98\x80\xc3\xa9");
}

TEST_CASE("a malformed file is refused with its line") {
    const struct { const char* text; const char* message; } cases[] = {
        {"", "File:1: the file ends too early"},
        {"{\n a: 1\n b: 2}", "File:3: a comma or \"}\" is missing"},
        {"[1, 2", "File:1: the file ends too early"},
        {"{a: 1,\n a: 2}", "File:2: \"a\" stands twice in the group that ends here"},
        {"\"open", "File:1: a text has no closing quote"},
        {"{a: Pistol}", "File:1: \"Pistol\" is no value; a text needs quotes"},
        {"12abc", "File:1: \"12abc\" is no number"},
        {"/* open", "File:1: a comment has no end"},
        {"\"\\ud800\"", "File:1: half a letter stands in a text"},
        {"\"\\u12\"", "File:1: \\u needs four digits"},
        {"{} {}", "File:1: something follows the end"},
    };
    for (const auto& [text, message] : cases) {
        CAPTURE(text);
        CHECK_THROWS_WITH_AS(Value::Parse(text, "File"), message, DataError);
    }
    // Nesting this deep must end in a DataError, before the stack runs out.
    CHECK_THROWS_AS(Value::Parse(std::string(100000, '['), "deep"), DataError);
}
