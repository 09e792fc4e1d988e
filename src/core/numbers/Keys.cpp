#include "core/numbers/Keys.h"

#include <random>

#include "engine/base/Log.h"
#include "engine/math/Random.h"

namespace Vontra::Zan::Common::ProtectedValue::Key {

namespace {

/// No part of the game's own chance: keys differ from run to run, and nothing that a player sees follows from them.
int Draw(int end) {
    thread_local engine::Random random(std::random_device{}());
    return random.Range(0, end);
}

}  // namespace

XorKey XorKey::Random() { return XorKey(static_cast<uint32_t>(Draw(1 << 30)) << 2 | static_cast<uint32_t>(Draw(4))); }

ShiftKey ShiftKey::Random() { return ShiftKey(Draw(32)); }

uint32_t DoubleKey::Decrypt(Words encrypted) const {
    const uint32_t value = shiftKey.Decrypt(encrypted.shiftData);
    if (value != xorKey.Decrypt(encrypted.xorData)) LogWarning("a protected number was changed from outside");
    return value;
}

}  // namespace Vontra::Zan::Common::ProtectedValue::Key
