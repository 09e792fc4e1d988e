#include "npc/boss/BossArena.h"
