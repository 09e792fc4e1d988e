#pragma once

#include <cstdint>
#include <string>

#include "core/Names.h"

namespace engine {
class Files;
}

namespace Vontra::Zan::Global::Secrets {

/// What the game is given in data/secrets.json5. None of it may be logged.
struct Secrets {
    std::string saveKey;       ///< 32 bytes
    std::string saveVector;    ///< 16 bytes
    uint32_t storageMask = 0;  ///< of what the player owns
    std::string backend;       ///< the address that requests begin with, or nothing
    std::string metricsKey;

    /// Throws a DataError that says what is missing or of the wrong length, and tells nothing else.
    static Secrets Read(const Files& files);
};

}  // namespace Vontra::Zan::Global::Secrets
