#pragma once

#include "core/container/BaseBindoraContext.h"

namespace Vontra::Bindora::Core {

/// The container of what lives as long as the game: most services and all of the menu. The first one stays, with its
/// beans, whatever is loaded; further ones remove themselves.
class GlobalContext final : public BaseBindoraContext {
    COMPONENT()
public:
    /// Throws a NotInitializedException when there is none yet.
    static BindoraContext& Instance(World& world);

private:
    void OnCreated() override;
    void ScannedSingletonDestroyOnLoad(Object& object) override;
};

}  // namespace Vontra::Bindora::Core
