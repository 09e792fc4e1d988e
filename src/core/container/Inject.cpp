/*
 * Raises the errors for neighbours that can't be used.
 */
#include "core/container/Inject.h"

#include "core/container/Exceptions.h"
#include "engine/data/TypeName.h"

namespace Vontra::Bindora::Core {

void ThrowNoSuchBean(const std::type_info& type) {
    throw NoSuchBeanException("Couldn't resolve bean by type: " + TypeName(type));
}

void ThrowUnusable(const Neighbour& neighbour, const std::type_info& type) {
    // Use calls this for an empty or a freed neighbour, so one that isn't empty was destroyed.
    if (!neighbour) ThrowNoSuchBean(type);
    throw BindoraException("a neighbour is used that was destroyed: " + TypeName(type));
}

}  // namespace Vontra::Bindora::Core
