#pragma once

#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/WidgetSignal.h"

namespace engine {

/// One of several texts; a click opens the list of all: {Panel: "plain", Text: {icon: "icons/down"}, Dropdown: {}}
class Dropdown : public Selectable, public ClickHandler {
    COMPONENT()
    std::vector<std::string> FIELD(options);
    int FIELD(value, 0);
    std::string FIELD(rowPanel, "listRow");  ///< style of the list's rows

public:
    WidgetSignal<int> FIELD(changed);  ///< by the player or by code

    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> texts);
    int Value() const { return value; }
    void SetValue(int index);
    void ShowList();
    void HideList();

    void OnClick(Pointer&) override;

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void ShowValue();
    void MakeList(Object& above);
    void MakeRow(Object& list, int index);

    Ref<Object> blocker;  // catches what is pressed beside the list, which lies on it
};

}  // namespace engine
