#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

/// Bytes that were damaged, or encrypted with another key.
class CipherError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// AES-256 in CBC mode with PKCS7 padding. Equal texts give equal results, so it hides saved values from a glance and
/// a text editor, no more. Damage in the middle of a text decrypts without an error: read the result with care.
class Cipher {
public:
    static constexpr size_t KeySize = 32, VectorSize = 16;  // bytes

    /// Throws a std::invalid_argument for other sizes.
    Cipher(std::string key, std::string vector);

    std::string Encrypt(std::string_view text) const;
    /// Throws a CipherError.
    std::string Decrypt(std::string_view encrypted) const;

private:
    enum class Direction { Decrypt, Encrypt };
    std::string Run(Direction direction, std::string_view input) const;

    const std::string key, vector;
};

}  // namespace engine
