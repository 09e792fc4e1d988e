#include "core/container/BeanTable.h"

#include "engine/data/TypeName.h"
#include "engine/objects/Component.h"

namespace Vontra::Bindora::Core {

void Register(Component& bean, BeanTable& table) {
    void* const whole = dynamic_cast<void*>(&bean);
    for (const TypedPointer& each : AsEachType(whole, typeid(bean), typeid(Component))) {
        table.Add(each.type, {each.object, &bean});
    }
}

std::string ToText(const Component& bean) { return bean.Owner().Name() + " (" + TypeName(typeid(bean)) + ")"; }

}  // namespace Vontra::Bindora::Core
