#pragma once

// What the test of a manager begins with; the manager's interface and the fakes of its neighbours follow.

#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
