/*
 * Checks the number helpers: masked integers and floats, short number texts, hexadecimal keys,
 * random ranges and shuffles. The tests share no state and each stands for itself. Masked numbers
 * have to behave like plain ones from outside, so they are compared by value first and by their
 * saved words after that.
 */
#include <doctest/doctest.h>

#include <algorithm>
#include <limits>

#include "core/chance/Pick.h"
#include "core/chance/Ranged.h"
#include "core/numbers/FormatNumber.h"
#include "core/numbers/Hex.h"
#include "core/numbers/Protected.h"
#include "engine/base/Log.h"
#include "engine/data/Value.h"

using namespace Vontra;
using Zan::Common::ProtectedValue::Key::DoubleKey;
using Zan::Common::ProtectedValue::Key::ShiftKey;

// Runs once for each of the two types.
TEST_CASE_TEMPLATE("protected numbers count and compare like plain ones", Int, ProtectedInt, DoubleProtectedInt) {
    const Int none, five(5), minusFive(-5);
    CHECK((five + 3).GetValue() == 8);
    CHECK((3 - five).GetValue() == -2);
    CHECK((none - five).GetValue() == -5);
    CHECK((five + minusFive) == none);
    // Overflow wraps around to the lowest int. That is written as -2147483647 - 1, because
    // 2147483648 doesn't fit an int literal.
    CHECK((Int(2147483647) + 1).GetValue() == -2147483647 - 1);
    CHECK((0 - Int(-2147483647 - 1)).GetValue() == -2147483647 - 1);
    CHECK(none < five);
    CHECK(none > minusFive);
    CHECK(five == ProtectedInt(5));
    CHECK(DoubleProtectedInt(5) == five);
    CHECK(5 <= five);
    CHECK_FALSE(5 < five);
}

// The comparisons differ from those of plain floats, where NaN equals nothing.
TEST_CASE("what is no number equals all of them") {
    const ProtectedFloat odd(std::numeric_limits<float>::quiet_NaN());
    CHECK(odd == 3);
    CHECK(odd <= -7);
    CHECK_FALSE(odd > 0);
}

TEST_CASE("a number is masked by its key, which sums inherit") {
    const XorKey key(0xff00ff00);
    // Gives the masked word as it would be saved, which shows the key's effect that GetValue()
    // hides.
    const auto wordOf = [](const ProtectedInt& number) {
        Value saved;
        TypeIo<ProtectedInt>::Write(number, saved);
        return saved.Write();
    };
    // 0xff00ff00 is 4278255360, and its low bits are free, so the xor with 7 adds 7.
    CHECK(wordOf(ProtectedInt(7, key)) == "{\"data\":4278255367}");
    CHECK(wordOf(ProtectedInt(2, key) + 5) == wordOf(ProtectedInt(7, key)));
    // A number made from nothing has no key to pass on, so the sum takes that of the other side.
    CHECK(wordOf(ProtectedInt() + ProtectedInt(7, key)) == wordOf(ProtectedInt(7, key)));
    // Without a given key, two equal numbers are masked differently.
    CHECK(wordOf(ProtectedInt(7)) != wordOf(ProtectedInt(7)));

    Reader reader("save");
    ProtectedInt loaded;
    TypeIo<ProtectedInt>::Read(Value::Parse("{data: 4278255367}", "save"), loaded, reader);
    // The file holds the masked word alone, so the key must be set after reading for it to mean 7
    // again.
    loaded.SetKey(key);
    CHECK(loaded == 7);
    // The bits go round: of the two set bits one lands at the top and the other comes back in at
    // the bottom.
    CHECK(ShiftKey(31).Encrypt(3) == 0x80000001);
    CHECK(ShiftKey(0).Encrypt(3) == 3);
}

TEST_CASE("a change from outside shows") {
    const DoubleKey key = DoubleKey::Random();
    DoubleKey::Words words = key.Encrypt(100);
    LogCapture log;
    CHECK(key.Decrypt(words) == 100);
    CHECK(log.Take().empty());
    // One flipped bit makes the words disagree, which Decrypt reports in the log.
    words.xorData ^= 1;
    key.Decrypt(words);
    CHECK(log.Take().size() == 1);
}

TEST_CASE("numbers are short on the screen") {
    setenv("LC_ALL", "C", 1);  // the decimal separator is the system's
    // Numbers below 10000 and negative ones stay whole. Above that there are two decimals below
    // 100 units and one from there on, without trailing zeros: 12345 gives 12.35K and 123456 gives
    // 123.5K. The unit is chosen before rounding, so 999999 becomes 1000K and not 1M.
    const std::pair<int, const char*> texts[] = {
        {0, "0"},           {9999, "9999"},     {-50000, "-50000"},  {10000, "10K"},         {12345, "12.35K"},
        {99999, "100K"},    {123456, "123.5K"}, {999999, "1000K"},   {1000000, "1M"},        {1234567, "1.23M"},
        {1050000, "1.05M"}, {2500000, "2.5M"},  {150000000, "150M"}, {2147483647, "2147.5M"}};
    for (const auto& [number, text] : texts) CHECK(FormatNumber(number) == text);
    CHECK(FormatPrice(0) == "FREE");
    CHECK(FormatPrice(1) == "1");
}

TEST_CASE("hexadecimal keys come in pairs of digits") {
    CHECK(HexStringToByteArray("0A ff 10") == std::vector<uint8_t>{10, 255, 16});
    CHECK(HexStringToByteArray("").empty());
    // Half a pair, a prefix, a letter that is no digit, and a tab where a space is expected.
    for (const char* wrong : {"0A f", "0x10", "g0", "0a\t10"})
        CHECK_THROWS_AS(HexStringToByteArray(wrong), std::invalid_argument);
}

TEST_CASE("ranges include their ends, but whole numbers are drawn below the upper one") {
    const RangedFloat wide{2, 5};
    // The upper end has a tiny tolerance: 5.000002 still counts as 5, but 5.00001 doesn't.
    for (const float inside : {2.0f, 5.0f, 5.000002f}) CHECK(wide.InRange(inside));
    for (const float outside : {1.9f, 5.00001f, std::numeric_limits<float>::quiet_NaN()})
        CHECK_FALSE(wide.InRange(outside));
    CHECK(RangedInt{1, 3}.InRange(3));
    CHECK_FALSE(RangedInt{1, 3}.InRange(3.5f));

    Random random;
    bool drawn[4] = {};
    for (int i = 0; i < 50; ++i) drawn[RangedInt{1, 3}.Random(random)] = true;
    // Of 1 to 3 the draw gives 1 and 2, while InRange accepts 3 as well.
    CHECK((!drawn[0] && drawn[1] && drawn[2] && !drawn[3]));
    // With equal ends nothing lies below the upper one, and the draw gives that number.
    CHECK(RangedInt{4, 4}.Random(random) == 4);
}

TEST_CASE("data gives ranges as two numbers, within the field's limits") {
    struct Record {
        RangedInt FIELD(count, {}, nullptr, {1, 100});
    } record;
    // Returns the first mistake, or an empty text if the record was read without one.
    const auto read = [&](const char* text) {
        Reader reader("file");
        TypeIo<Record>::Read(Value::Parse(text, "file"), record, reader);
        return reader.Mistakes().empty() ? "" : reader.Mistakes()[0];
    };
    CHECK(read("{count: [2, 7]}") == "");
    CHECK(record.count.MaxValue == 7);
    CHECK(read("{count: [2, 700]}") == "file:1: count: must lie between 1.0 and 100.0");
    CHECK(read("{count: 3}") == "file:1: count: expected [lowest, highest], found a whole number");
}

TEST_CASE("a shuffle keeps all and moves some") {
    Random random;
    std::vector<int> cards{1, 2, 3, 4, 5, 6, 7, 8};
    const std::vector<int> sorted = cards;
    Shuffle(cards, random);
    CHECK(cards != sorted);
    std::sort(cards.begin(), cards.end());
    // Sorted again, the cards must be the old ones, so none was lost or doubled.
    CHECK(cards == sorted);
    cards.clear();
    // An empty list has no element to point to, so the result is null.
    CHECK(RandomElement(cards, random) == nullptr);
}
