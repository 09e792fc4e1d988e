/*
 * Encrypts and decrypts with OpenSSL through one shared routine, since both directions differ only
 * in a flag and the error text. The constructor checks the sizes of key and vector, so the routine
 * can hand their bare pointers to the library.
 */
#include "engine/platform/cipher/Cipher.h"

#include <openssl/err.h>
#include <openssl/evp.h>

#include <climits>
#include <memory>

namespace engine {

Cipher::Cipher(std::string key, std::string vector) : key(std::move(key)), vector(std::move(vector)) {
    // "this->" matters: the parameters of the same name have been moved from.
    if (this->key.size() != KeySize) throw std::invalid_argument("a cipher key has 32 bytes");
    if (this->vector.size() != VectorSize) throw std::invalid_argument("a cipher's initialisation vector has 16 bytes");
}

std::string Cipher::Encrypt(std::string_view text) const { return Run(Direction::Encrypt, text); }
std::string Cipher::Decrypt(std::string_view encrypted) const { return Run(Direction::Decrypt, encrypted); }

std::string Cipher::Run(Direction direction, std::string_view input) const {
    const auto bytes = [](const std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    // OpenSSL takes and returns lengths as int, and the output can be up to a block longer than
    // the input.
    if (input.size() > INT_MAX - VectorSize) throw CipherError("the text is too long for the cipher");
    std::string output(input.size() + VectorSize, '\0');
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int size = 0, rest = 0;

    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    // The chain stops at the first step that fails. The final step writes the last block behind
    // what the update wrote, and when decrypting it checks the padding.
    const bool done = context &&
                      EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, bytes(key), bytes(vector),
                                        direction == Direction::Encrypt) &&
                      EVP_CipherUpdate(context.get(), out, &size, bytes(input), static_cast<int>(input.size())) &&
                      EVP_CipherFinal_ex(context.get(), out + size, &rest);
    if (!done) {
        ERR_clear_error();  // or the next user of the library on this thread takes it for its own
        throw CipherError(direction == Direction::Encrypt ? "encrypting failed"
                                                          : "damaged, or encrypted with another key");
    }
    // Encrypting 20 bytes reserves 36; the update writes 16 and the final step 16, so 32 remain.
    output.resize(size + rest);
    return output;
}

}  // namespace engine
