#include "world/map/PlaceOfInterestInfo.h"
