#pragma once

#include <functional>
#include <string>
#include <vector>

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Market {

struct CustomizationInfo;
enum class PreviewType;

/// Where a new player chooses who he is. All texts are in his language.
class ICustomizationUIView : public virtual IView {
public:
    static constexpr const char* IsCustomizing = "IsCustomizing";  ///< saved: the first question has no answer yet

    /// Another question. `canGoBack`: it isn't the first one.
    virtual void Init(const std::string& titleText, PreviewType previewType, bool canGoBack) = 0;
    /// One for each, in place of those that are there.
    virtual void CreateButtons(const std::vector<CustomizationInfo>& infos,
                               const std::function<void(const CustomizationInfo&)>& onClick) = 0;
    virtual void UpdateView(const CustomizationInfo& chosen, PreviewType previewType) = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
