#include "ui/hud/InGameMessages.h"

#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Hud {

/// Lines that a film or a menu hides don't rise meanwhile.
bool InGameMessages::HasRoom() const {
    return inGameMessages.empty() || !inGameMessages.back() ||
           inGameMessages.back()->CurrentLifeTime() > startedShowTime;
}

void InGameMessages::OnFrame() {
    if (!messageQueue.empty() && HasRoom()) ShowNext();
    for (const Ref<InGameMessage>& each : inGameMessages) {
        if (each) each->UpdateProcess(GetTime().Delta());
    }
    const bool tooMany = inGameMessages.size() > static_cast<size_t>(maxMessageCount);
    if (inGameMessages.empty() ||
        (!tooMany && inGameMessages[0] && inGameMessages[0]->CurrentLifeTime() < messageLifeTime)) {
        return;
    }
    poolManager->ReturnToPool(inGameMessages[0].Get());
    inGameMessages.erase(inGameMessages.begin());
}

void InGameMessages::ShowNext() {
    InGameMessage* const message = poolManager->GetFromPool<InGameMessage>(line, Owner());
    message->Setup(messageQueue.front().text, messageQueue.front().color, messageQueue.front().icon);
    inGameMessages.push_back(message);
    messageQueue.pop_front();
}

}  // namespace Vontra::Zan::Mission::Hud
