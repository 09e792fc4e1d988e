#pragma once

#include <deque>

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "ui/hud/InGameMessage.h"

namespace Vontra::Zan::Mission::Hud {

/// Lines that the player is told in passing, one after the other.
class InGameMessages final : public Component, public virtual IBean {
    COMPONENT()
public:
    void Add(const std::string& msg, Color color, const std::string& icon) {
        messageQueue.push_back({msg, icon, color});
    }

private:
    bool HasRoom() const;
    void OnFrame() override;
    void ShowNext();

    struct Message {
        std::string text, icon;
        Color color;
    };

    Inject<IPoolManager> poolManager;

    Template FIELD(line);
    int FIELD(maxMessageCount, 4);
    float FIELD(startedShowTime, 0.8f, "s");  ///< between two lines
    float FIELD(messageLifeTime, 1, "s");

    std::deque<Message> messageQueue;
    std::vector<Ref<InGameMessage>> inGameMessages;  // that show, the oldest first
};

}  // namespace Vontra::Zan::Mission::Hud
