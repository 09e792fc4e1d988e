#pragma once

#include "combat/weapon/Projectile.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/objects/Template.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"
#include "ui/notifications/IGameNotificationsManager.h"

using namespace Vontra;

/// What the lines in ARCHITECTURE.md that are no file of their own find round them, see tests/examples.
struct ExampleLines : Component {
    Inject<IPoolManager> poolManager;
    Inject<IVFXManager> vfxManager;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Template prefab;
    Vec3 position;
    Object& hood = Owner();
    void ShowOnMap();
};
