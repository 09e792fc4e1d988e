#include "movement/skateboard/SkateBoardInfo.h"
