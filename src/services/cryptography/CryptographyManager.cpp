/*
 * Turns text into encrypted Base64 text and back, with the key and vector that PostResolved reads
 * from the secrets. Until then there is no cipher, so only empty text can pass through.
 */
#include <optional>

#include "core/Manager.h"
#include "engine/objects/World.h"
#include "engine/platform/cipher/Base64.h"
#include "engine/platform/cipher/Cipher.h"
#include "services/cryptography/ICryptographyManager.h"
#include "services/secrets/Secrets.h"

namespace Vontra::Zan::Global::Cryptography {

class CryptographyManager final : public Component, public virtual ICryptographyManager, public virtual IPostResolved {
    COMPONENT()

    std::optional<Cipher> cipher;

    void PostResolved() override {
        const auto secrets = Secrets::Secrets::Read(GetWorld().GetFiles());
        cipher.emplace(secrets.saveKey, secrets.saveVector);
    }

    std::string Encrypt(const std::string& data) const override {
        return data.empty() ? data : ToBase64(cipher->Encrypt(data));
    }
    std::string Decrypt(const std::string& encodedData) const override {
        if (encodedData.empty()) return encodedData;
        const std::optional<std::string> encrypted = FromBase64(encodedData);
        // Text that isn't Base64 fails here with the same kind of error that ICryptographyManager
        // promises for damaged data, before the cipher sees it.
        if (!encrypted) throw CipherError("damaged, or not encrypted");
        return cipher->Decrypt(*encrypted);
    }
};

}  // namespace Vontra::Zan::Global::Cryptography
