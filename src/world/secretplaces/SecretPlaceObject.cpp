#include "world/secretplaces/SecretPlaceObject.h"
