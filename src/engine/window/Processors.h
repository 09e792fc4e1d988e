#pragma once

namespace engine {

/// Whether the current OpenGL context is drawn without a graphics card.
bool IsDrawnByProcessors();

}  // namespace engine
