#pragma once

#include <memory>
#include <string>

namespace engine {

class Files;
class Texture;

/// A small pattern of textures/, which repeats on what it covers. Each row is a text, each letter a colour:
/// ```
/// {colors: {g: "5d6b3c", b: "4a3d2a"}, rows: ["ggbb", "gbbg"]}
/// ```
/// Each call makes a new one. Throws a DataError when that can't be read.
std::shared_ptr<const Texture> ReadTexture(const Files& files, const std::string& name);

}  // namespace engine
