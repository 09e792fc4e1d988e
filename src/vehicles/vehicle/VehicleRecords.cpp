// Classes that have no file of their own make themselves known to data here.
#include "vehicles/air/AircraftInfo.h"
#include "vehicles/air/HelicopterInfo.h"
#include "vehicles/car/DummyPhysicsCarPresenter.h"
#include "vehicles/car/SimpleCarPresenter.h"
#include "vehicles/tank/TankInfo.h"
#include "vehicles/tank/TankPresenters.h"
#include "vehicles/vehicle/VehicleColorsInfo.h"
