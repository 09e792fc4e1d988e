#pragma once

#include "core/container/Bean.h"
#include "core/container/BeanTable.h"

namespace Vontra::Bindora::Core {

/// Starts beans in waves, each after those that it depends on, and then lets the engine call them.
/// Beans of a class that the global context has too go first; so do those that depend on nobody.
void PostResolve(const std::vector<engine::Component*>& beans, const BeanTable& globalContext);

/// One of them; `start` may be null. A failure tells whose start it was.
void StartBean(engine::Component& bean, IPostResolved* start);

}  // namespace Vontra::Bindora::Core
