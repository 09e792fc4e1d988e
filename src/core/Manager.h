#pragma once

// What the file of a manager begins with; its neighbours' interfaces follow.

#include "core/container/Bean.h"
#include "core/container/Inject.h"
#include "core/events/IEventController.h"
#include "engine/objects/Component.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
