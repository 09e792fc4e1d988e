#pragma once

namespace engine {}

/// The game uses the engine's names without a prefix.
namespace Vontra {
using namespace engine;
}
