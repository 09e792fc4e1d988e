#pragma once

// What the file of a manager begins with.

#include "core/container/Bean.h"
#include "core/container/Inject.h"
#include "engine/objects/Component.h"
#include "engine/objects/ObjectReader.h"  // for Ref<Object> FIELD(door)
