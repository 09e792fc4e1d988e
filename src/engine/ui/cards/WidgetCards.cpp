#include "engine/ui/cards/WidgetCards.h"

#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/cards/CardView.h"
#include "engine/ui/graphics/Panel.h"

namespace engine {

namespace {

class CardOfWidgets final : public ShownCard {
public:
    CardOfWidgets(Object& object, Text& text) : object(&object), text(&text) {}
    ~CardOfWidgets() override {
        if (object) object->Destroy();  // else the world has ended
    }
    void SetText(const std::string& value) override { text->SetText(value); }

private:
    const Ref<Object> object;
    const Ref<Text> text;
};

std::unique_ptr<ShownCard> ShowStrip(Object& canvas, const Card& card) {
    Object& strip = canvas.GetScene().Create("Strip", &canvas);
    const float scale = FindComponent<Canvas>(canvas)->ScaleFactor();
    auto& rect = strip.Add<RectTransform>();
    rect.SetInset(Edge::Left, card.place.x / scale, card.place.width / scale);
    rect.SetInset(Edge::Bottom, card.place.y / scale, card.place.height / scale);
    strip.Add<Panel>().SetStyle("count");
    auto& text = strip.Add<Text>();
    text.SetText(card.title);
    return std::make_unique<CardOfWidgets>(strip, text);
}

}  // namespace

Object& WidgetCards::Layer() {
    Scene& scene = world.GetScenes().Permanent();
    if (Object* const canvas = scene.Find("Cards")) return *canvas;
    Object& canvas = scene.Create("Cards");
    canvas.Add<Canvas>().SetSortingOrder(30000);
    return canvas;
}

std::unique_ptr<ShownCard> WidgetCards::Show(const Card& card, Pressed pressed) {
    if (card.place.width > 0) return ShowStrip(Layer(), card);
    Object& dialog = world.GetTemplates().Get("Widgets/Card").Copy(Layer());
    auto& view = *FindComponent<CardView>(dialog);
    view.Show(card, std::move(pressed));
    return std::make_unique<CardOfWidgets>(dialog, view.ChangingText());
}

}  // namespace engine
