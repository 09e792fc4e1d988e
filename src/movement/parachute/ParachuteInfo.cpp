#include "movement/parachute/ParachuteInfo.h"
