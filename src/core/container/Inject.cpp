#include "core/container/Inject.h"

#include "core/container/Exceptions.h"
#include "engine/data/TypeName.h"

namespace Vontra::Bindora::Core {

void ThrowNoSuchBean(const std::type_info& type) {
    throw NoSuchBeanException("Couldn't resolve bean by type: " + TypeName(type));
}

}  // namespace Vontra::Bindora::Core
