#pragma once

#include <compare>

#include "core/numbers/Keys.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Common::ProtectedValue {

/// A number that never lies open in memory. A new one is 0 and gets a key with its first value; a sum has the key of
/// the first of its parts that has one.
template <class T, class Key>
class Protected {
public:
    Protected() = default;
    explicit Protected(T value, Key key = {}) : key(key) { SetValue(value); }

    T GetValue() const { return std::bit_cast<T>(key.Decrypt(data)); }
    void SetValue(T value) {
        if (!key) key = Key::Random();
        data = key.Encrypt(std::bit_cast<uint32_t>(value));
    }
    /// For a number that was read from a save: its word stays as it is.
    void SetKey(Key value) { key = value; }

    friend Protected operator+(const Protected& a, const Protected& b) {
        return Protected(Sum(a.GetValue(), b.GetValue()), a.key ? a.key : b.key);
    }
    friend Protected operator+(const Protected& a, T b) { return Protected(Sum(a.GetValue(), b), a.key); }
    friend Protected operator+(T a, const Protected& b) { return b + a; }
    friend Protected operator-(const Protected& a, const Protected& b) {
        return Protected(Sum(a.GetValue(), Minus(b.GetValue())), a.key ? a.key : b.key);
    }
    friend Protected operator-(const Protected& a, T b) { return a + Minus(b); }
    friend Protected operator-(T a, const Protected& b) { return Protected(Sum(a, Minus(b.GetValue())), b.key); }

    /// What is no number is equivalent to everything.
    std::weak_ordering operator<=>(T other) const {
        const T value = GetValue();
        if (value < other) return std::weak_ordering::less;
        return value > other ? std::weak_ordering::greater : std::weak_ordering::equivalent;
    }
    bool operator==(T other) const { return *this <=> other == 0; }
    template <class OtherKey>
    std::weak_ordering operator<=>(const Protected<T, OtherKey>& other) const {
        return *this <=> other.GetValue();
    }
    template <class OtherKey>
    bool operator==(const Protected<T, OtherKey>& other) const {
        return *this == other.GetValue();
    }

private:
    friend struct engine::TypeIo<Protected>;

    // Whole numbers wrap around.
    static T Sum(T a, T b) {
        if constexpr (std::is_integral_v<T>) return static_cast<T>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
        return a + b;
    }
    static T Minus(T value) {
        if constexpr (std::is_integral_v<T>) return static_cast<T>(0 - static_cast<uint32_t>(value));
        return -value;
    }

    Key key;
    typename Key::Words data{};
};

/// For what a player owns and has reached: these can be saved, as `{data: <masked word>}`, and want their key back
/// then.
using ProtectedInt = Protected<int, Key::XorKey>;
using ProtectedFloat = Protected<float, Key::XorKey>;
/// For health, ammunition and the like.
using DoubleProtectedInt = Protected<int, Key::DoubleKey>;
using DoubleProtectedFloat = Protected<float, Key::DoubleKey>;

/// What a save holds of a number.
struct SavedWord {
    static constexpr int64_t Unknown = -1;
    int64_t FIELD(data, Unknown, nullptr, {0, 4294967295.0});
};
/// Any default would turn into some other number once it has its key: it is a DataError.
[[noreturn]] void ThrowUnreadableNumber();

}  // namespace Vontra::Zan::Common::ProtectedValue

namespace engine {

template <class T>
struct TypeIo<Vontra::Zan::Common::ProtectedValue::Protected<T, Vontra::Zan::Common::ProtectedValue::Key::XorKey>> {
    using Number = Vontra::Zan::Common::ProtectedValue::Protected<T, Vontra::Zan::Common::ProtectedValue::Key::XorKey>;
    using SavedWord = Vontra::Zan::Common::ProtectedValue::SavedWord;

    static void Read(const Value& from, Number& to, Reader& reader) {
        SavedWord saved;
        TypeIo<SavedWord>::Read(from, saved, reader);
        if (saved.data == SavedWord::Unknown) Vontra::Zan::Common::ProtectedValue::ThrowUnreadableNumber();
        to.key = {};
        to.data = static_cast<uint32_t>(saved.data);
    }
    static void Write(const Number& from, Value& to) { TypeIo<SavedWord>::Write({from.data}, to); }
};

}  // namespace engine

namespace Vontra {
using Zan::Common::ProtectedValue::DoubleProtectedFloat;
using Zan::Common::ProtectedValue::DoubleProtectedInt;
using Zan::Common::ProtectedValue::ProtectedFloat;
using Zan::Common::ProtectedValue::ProtectedInt;
using Zan::Common::ProtectedValue::Key::XorKey;
}  // namespace Vontra
