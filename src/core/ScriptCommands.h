#pragma once

#include <type_traits>

#include "core/Manager.h"
#include "engine/objects/World.h"
#include "engine/script/ScriptPlayer.h"

namespace Vontra {

/// What scripts can do with a part of the game, for as long as that is there.
class ScriptCommands : public Component, public virtual IPostResolved {
protected:
    /// `use` takes the words behind the name. It may answer with a CommandState, and is then asked again until it is
    /// done.
    template <class Use>
    void Add(const char* name, Use use) {
        ScriptPlayer* const player = GetWorld().Find<ScriptPlayer>();
        if (!player) return;
        player->Add(name, [self = Ref<ScriptCommands>(this), use](ScriptWords words) {
            if (!self) throw ScriptError("that part of the game has ended");
            if constexpr (std::is_void_v<std::invoke_result_t<const Use&, ScriptWords&>>) {
                use(words);
                return CommandState::Done;
            } else {
                return use(words);
            }
        });
    }
};

}  // namespace Vontra
