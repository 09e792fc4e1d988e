#include "world/camp/CampMarker.h"
