#pragma once

namespace engine::gl {

/// A picture has steps left that may show any texture: none is deleted until it is finished.
void KeepTextures();
void PictureIsFinished();
void DeleteTexture(unsigned texture);

}  // namespace engine::gl
