#include "world/metro/MetroStation.h"
