#include "combat/stats/StatTypeInfo.h"
#include "combat/weapon/WeaponInfo.h"
