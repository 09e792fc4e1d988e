#pragma once

#include "engine/objects/ObjectReader.h"
#include "engine/objects/Template.h"
#include "engine/ui/Handler.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"

/// One of many.
class PlayerRow final : public engine::Component {
    COMPONENT()
    engine::Ref<engine::Text> PART(name);
    engine::Ref<engine::Text> PART(score);

public:
    void Fill(int number) {
        Owner().SetName("Row" + std::to_string(number));
        name->SetText("Player " + std::to_string(number));
        score->SetText(std::to_string(number * 10));
    }
    void HANDLER(Clicked)() { engine::FindComponent<engine::Panel>(Owner())->SetChosen(true); }
};

/// A list of 500 rows with a bit of everything that a screen can have beside it.
class PlayerList final : public engine::Component {
    COMPONENT()
    engine::Template FIELD(row);
    engine::Ref<engine::Object> PART(content);
    engine::Ref<engine::Text> PART(count);
    engine::Ref<engine::Toggle> PART(sound);

    void OnStarted() override {
        for (int i = 0; i < 500; ++i) engine::FindComponent<PlayerRow>(row.Copy(*content))->Fill(i);
        ShowCount();
    }
    void ShowCount() {
        int shown = 0;
        for (const engine::Object* each : content->Children()) shown += each->IsActive();
        count->SetText(std::to_string(shown));
    }
    void HANDLER(SearchChanged)(const std::string& text) {
        for (engine::Object* each : content->Children()) each->SetActive(each->Name().ends_with(text));
        ShowCount();
    }
    void HANDLER(OrderChanged)(int order) {
        const std::vector<engine::Object*> rows = content->Children();
        for (engine::Object* each : rows) each->SetSiblingIndex(order == 1 ? 0 : 499);
    }
    void HANDLER(SoundChanged)(bool isOn) { count->SetColor(isOn ? engine::Color(1, 0, 0) : engine::Color(0, 1, 0)); }
};
