/*
 * Frees the shared Life after its last holder lets go, and reports use of gone targets.
 */
#include "engine/base/Tracked.h"

#include <stdexcept>

#include "engine/data/TypeName.h"

namespace engine {

void Tracked::Free(Life* life) { delete life; }

void ThrowGone(const std::type_info& type) {
    throw std::logic_error("the " + TypeName(type) + " that is needed here was destroyed, or never set");
}

}  // namespace engine
