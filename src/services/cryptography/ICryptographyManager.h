#pragma once

#include <string>

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Cryptography {

/// Hides what is saved from a glance and a text editor. Any thread may call it.
class ICryptographyManager : public virtual IBean {
public:
    /// Equal texts give equal results; an empty one stays empty.
    virtual std::string Encrypt(const std::string& data) const = 0;
    /// Throws a CipherError for damaged data, or for that of another key.
    virtual std::string Decrypt(const std::string& encodedData) const = 0;
};

}  // namespace Vontra::Zan::Global::Cryptography

namespace Vontra {
using namespace Zan::Global::Cryptography;
}
