#include "npc/camp/CampMarker.h"
