#include "world/area/AreaPlacesHelper.h"
