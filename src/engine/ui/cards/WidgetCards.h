#pragma once

#include "engine/platform/Cards.h"

namespace engine {

class Object;
class World;

/// Draws cards with the widgets of a world. The dialogs are templates/Widgets/Card.json5.
class WidgetCards final : public Cards {
public:
    explicit WidgetCards(World& world) : world(world) {}

    std::unique_ptr<ShownCard> Show(const Card& card, Pressed pressed) override;

private:
    Object& Layer();  ///< a canvas above all others

    World& world;
};

}  // namespace engine
