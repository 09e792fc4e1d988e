/*
 * Lists the scenes of the new path alone, then mounts it in the shared files.
 */
#include "engine/objects/Bundles.h"

namespace engine {

Bundle::Bundle(Files& files, std::string path)
    : files(files), path(std::move(path)), scenes(Files(this->path).List("scenes")) {
    files.Mount(this->path);
}

}  // namespace engine
