#include "world/city/scenery/CityPiece.h"

#include "engine/objects/Scene.h"

namespace Vontra::Zan::Mission::City {

void CityPiece::Show(Scenery scenery, Object& above) {
    above.GetScene().Create("Piece", &above).Add<CityPiece>().SetScenery(std::move(scenery));
}

}  // namespace Vontra::Zan::Mission::City
