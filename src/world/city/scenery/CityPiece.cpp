#include "world/city/scenery/CityPiece.h"

#include "engine/objects/Scene.h"

namespace Vontra::Zan::Mission::City {

Object& CityPiece::Show(Scenery scenery, Object& above) {
    Vec3 middle;
    for (const Scenery::Thing& thing : scenery.things)
        middle += thing.place.Point(thing.model->bounds.center) / static_cast<float>(scenery.things.size());
    middle.y = 0;
    for (Scenery::Thing& thing : scenery.things) thing.place.origin = thing.place.origin - middle;
    Object& piece = above.GetScene().Create("Piece", &above);
    piece.Pose().SetLocalPosition(middle);
    piece.Add<CityPiece>().SetScenery(std::move(scenery));
    return piece;
}

}  // namespace Vontra::Zan::Mission::City
