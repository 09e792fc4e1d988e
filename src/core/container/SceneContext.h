#pragma once

#include "core/container/BaseBindoraContext.h"

namespace Vontra::Bindora::Core {

/// The container of a scene with game logic. Its beans see the global ones. Started without those, it first loads the
/// scene that has them.
class SceneContext final : public BaseBindoraContext {
    DECLARE_COMPONENT()
public:
    /// Throws a BindoraException when there is none.
    static BindoraContext& Instance(World& world);

private:
    std::string FIELD(GlobalContextSceneName);

    void OnCreated() override;
    void OnDestroyed() override;
    void OnSceneLoaded(const Scene& scene);
    void Begin();
    /// False when there is no global context.
    bool FindGlobalContext();
};

}  // namespace Vontra::Bindora::Core
