#pragma once

namespace engine {

/// The calls that come so often that a component is only called for those its class overrides.
enum class Callback { Frame, Step, AfterFrame, Moved };
inline constexpr int CallbackCount = 4;

}  // namespace engine
