/*
 * Checks encryption against a known result and by round trips, then what is refused, and base64 in
 * both directions. The key and vector below are shared by the encryption cases; wrong arguments
 * and damaged data must raise different exceptions.
 */
#include <doctest/doctest.h>

#include "engine/platform/cipher/Base64.h"
#include "engine/platform/cipher/Cipher.h"

using namespace engine;

namespace {

// Takes two hex digits per byte, so the text needs an even length: "6bc1" gives the bytes 0x6b and
// 0xc1.
std::string Bytes(std::string_view hex) {
    std::string bytes;
    for (size_t i = 0; i < hex.size(); i += 2)
        bytes += static_cast<char>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

const std::string key = Bytes("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
const std::string vector = Bytes("000102030405060708090a0b0c0d0e0f");

}  // namespace

TEST_CASE("texts are encrypted as everyone else does it") {
    const Cipher cipher(key, vector);
    // The first block of the published test vector for AES-256 in CBC mode; the second is padding.
    const std::string block = cipher.Encrypt(Bytes("6bc1bee22e409f96e93d7e117393172a"));
    CHECK(block.substr(0, 16) == Bytes("f58c4c04d6e5f1ba779eabfb5f7bfbd6"));
    // A text that fills its block still gets padding, a whole block of it: 16 bytes become 32.
    CHECK(block.size() == 32);
    for (const std::string& text :
         {std::string(), std::string("a"), std::string(16, 'x'), std::string(100'000, '\0')}) {
        CHECK(cipher.Decrypt(cipher.Encrypt(text)) == text);
    }
}

TEST_CASE("what was damaged or belongs to another key is refused") {
    const Cipher cipher(key, vector);
    const std::string whole = cipher.Encrypt("7 gems and 3 weapons");
    // 31 bytes aren't a whole number of blocks.
    CHECK_THROWS_AS(cipher.Decrypt(whole.substr(0, 31)), CipherError);
    // A whole block, but the text's 20 bytes need two, so the padding is cut off.
    CHECK_THROWS_AS(cipher.Decrypt(whole.substr(0, 16)), CipherError);
    CHECK_THROWS_AS(cipher.Decrypt(""), CipherError);
    CHECK_THROWS_AS(Cipher(std::string(32, 'k'), vector).Decrypt(whole), CipherError);
    // Keys of 31 bytes and vectors of 17 are the caller's mistake, found on construction.
    CHECK_THROWS_AS(Cipher(key.substr(1), vector), std::invalid_argument);
    CHECK_THROWS_AS(Cipher(key, vector + "x"), std::invalid_argument);
}

TEST_CASE("base64") {
    const struct {
        const char *bytes, *text;
    } cases[] = {{"", ""},        {"f", "Zg=="},          {"fo", "Zm8="},
                 {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {"\xff\xef\xbe", "/+++"}};
    for (const auto& each : cases) {
        CHECK(ToBase64(each.bytes) == each.text);
        CHECK(FromBase64(each.text).value() == each.bytes);
    }
    // "Zh==" would decode to "f" like "Zg==" if the unused low bits were ignored; refusing it
    // leaves one spelling per text.
    for (const char* wrong : {"Zg=", "Zg", "Zh==", "Zm9v\n", "Zm=v", "====", "Z===", "Zm9v Zm9", "Zm\xff="}) {
        CHECK_MESSAGE(!FromBase64(wrong), wrong);
    }
}
