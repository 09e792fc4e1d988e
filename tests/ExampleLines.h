#pragma once

#include "core/Manager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

using namespace Vontra;

/// What the lines in ARCHITECTURE.md that are no file of their own find round them, see tests/examples.
struct ExampleLines : Component {
    Inject<IVFXManager> vfxManager;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Object& hood = Owner();
    void ShowOnMap();
};
