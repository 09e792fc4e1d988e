#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Bar.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"

namespace Vontra::Zan::Global::Achievements {

/// A tab of the screen, and how much of it is done.
class AchievementsCategoryItem final : public Component {
    COMPONENT()
    Ref<Image> PART(categoryImage);
    Ref<Text> PART(categoryName);
    Ref<Text> PART(progressText);
    Ref<Bar> PART(progressImage);

public:
    void Repaint(const std::string& icon, const std::string& title, int completed, int count) {
        categoryImage->SetDrawing(icon);
        categoryName->SetText(title);
        progressText->SetText(std::to_string(completed) + "/" + std::to_string(count));
        progressImage->SetShare(count > 0 ? static_cast<float>(completed) / static_cast<float>(count) : 0);
    }
    void SetOpen(bool isOpen) { FindComponent<Panel>(Owner())->SetChosen(isOpen); }
    void OnClick(Action<void()> action) {
        FindComponent<Button>(Owner())->clicked.ListenAnew(*this, std::move(action));
    }
};

}  // namespace Vontra::Zan::Global::Achievements
