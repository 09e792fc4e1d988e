#pragma once

#include <bit>
#include <cstdint>

#include "core/Names.h"

namespace Vontra::Zan::Common::ProtectedValue::Key {

/// Masks a word with another one.
class XorKey {
public:
    using Words = uint32_t;

    constexpr XorKey() = default;  ///< none: words stay as they are
    constexpr explicit XorKey(uint32_t key) : key(key) {}
    static XorKey Random();

    explicit operator bool() const { return key; }
    uint32_t Encrypt(uint32_t value) const { return value ^ key; }
    uint32_t Decrypt(uint32_t encrypted) const { return encrypted ^ key; }

private:
    uint32_t key = 0;
};

/// Turns the bits of a word round.
class ShiftKey {
public:
    constexpr ShiftKey() = default;
    constexpr explicit ShiftKey(int key) : key(key) {}  ///< 0 to 31
    static ShiftKey Random();

    uint32_t Encrypt(uint32_t value) const { return std::rotl(value, key); }
    uint32_t Decrypt(uint32_t encrypted) const { return std::rotr(encrypted, key); }

private:
    int key = 0;
};

/// Keeps a word twice, each time masked in another way, so that a change from outside shows.
class DoubleKey {
public:
    struct Words {
        uint32_t shiftData = 0, xorData = 0;
    };

    constexpr DoubleKey() = default;  ///< none
    constexpr DoubleKey(ShiftKey shiftKey, XorKey xorKey) : shiftKey(shiftKey), xorKey(xorKey) {}
    static DoubleKey Random() { return {ShiftKey::Random(), XorKey::Random()}; }

    explicit operator bool() const { return static_cast<bool>(xorKey); }
    Words Encrypt(uint32_t value) const { return {shiftKey.Encrypt(value), xorKey.Encrypt(value)}; }
    /// The turned one; the log tells when the other one differs.
    uint32_t Decrypt(Words encrypted) const;

private:
    ShiftKey shiftKey;
    XorKey xorKey;
};

}  // namespace Vontra::Zan::Common::ProtectedValue::Key
