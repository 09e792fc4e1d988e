#include <cstdio>
#include <optional>

#include "core/ScriptCommands.h"
#include "devtools/duel/FightingHands.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "quests/dialog/IDialogView.h"
#include "services/factmanager/Fact.h"
#include "services/factmanager/IFactManager.h"

namespace Vontra::Zan::Mission::Duel {

/// Scripts can fight as a person would: `fight 0.3` begins it, with 0.3 s until he does something about what he sees,
/// and `fight 0.3 Scrape` with the moods of a boss that warn him; `fight won 120` waits until nobody attacks him any
/// more, `fight lost 120` until he is dead, `fight over` lets go. He refuses whatever is offered to a dead man.
class DuelCommands final : public ScriptCommands, public virtual IFactReceiver {
    COMPONENT()
    LayerMask FIELD(vehicles);

    FighterNeighbours neighbours;
    Inject<IDialogView> dialogView;

    std::optional<FightingHands> hands;
    HeldKeys refusal;
    double limit = -1;     // s, of a line that waits
    float bossHealth = 1;  // share of it

    void PostResolved() override {
        Add("fight", [this](ScriptWords& words) { return Fight(words); });
    }
    CommandState Fight(ScriptWords& words) {
        if (words.TakeIf("won")) return WaitFor(true, words.Number());
        if (words.TakeIf("lost")) return WaitFor(false, words.Number());
        if (words.TakeIf("over")) {
            if (hands) Tell();
            if (hands) hands->LetGo();
            refusal.HoldOnly(GetWorld().Get<Input>(), {});
            hands.reset();
        } else {
            const float reaction = words.Number();
            std::vector<std::string> warnings;
            while (words.Any()) warnings.push_back(words.Text());
            bossHealth = 1;
            hands.emplace(GetWorld(), neighbours, vehicles, reaction, std::move(warnings));
        }
        return CommandState::Done;
    }
    CommandState WaitFor(bool victory, float seconds) {
        if (!hands) throw ScriptError("nobody fights");
        const double now = GetTime().Now();
        if (limit < 0) limit = now + seconds;
        const bool isDead = hands->HasDied();
        if (!isDead && !hands->HasWon() && now < limit) return CommandState::Waiting;
        limit = -1;
        const bool isAsWanted = victory ? hands->HasWon() : isDead;
        if (isAsWanted) return CommandState::Done;
        Tell();
        throw ScriptError(isDead ? "he is dead" : hands->HasWon() ? "he has won" : "they still fight");
    }
    static std::string Told(const std::string& name, Vec3 place) {
        return name + " at " + std::to_string(RoundToInt(place.x)) + " " + std::to_string(RoundToInt(place.y)) + " " +
               std::to_string(RoundToInt(place.z));
    }
    void Tell() const {
        std::string moods;
        float sum = 0;
        for (const auto& [mood, lost] : hands->HealthLost()) {
            sum += lost;
            moods += " " + mood + " " + std::to_string(RoundToInt(lost));
        }
        char text[120];
        std::snprintf(text, sizeof text, "the fight took %.1f s and %.0f health, the boss has %.0f %% left;",
                      hands->Length(), sum, bossHealth * 100);
        LogInfo((hands->HasDied() ? "he died: " : "") + (text + moods));
        const Object* const foe = hands->HasDied() ? nullptr : hands->Foe();
        if (foe) LogInfo("he fights " + Told(foe->Children().front()->Name(), foe->Pose().Position()));
    }
    void ReceiveEvent(const Fact& fact) override {
        if (const auto* const hit = std::get_if<HitBossContainer>(&fact)) bossHealth = Max(0, hit->bossHealthPercent);
    }
    void OnFrame() override {
        if (!hands) return;
        const bool isAsked = GetTime().Scale() == 0 && !dialogView->IsActive();
        refusal.Hold(GetWorld().Get<Input>(), Key::Escape, isAsked && !refusal.Any());
        hands->Frame();
    }
};

}  // namespace Vontra::Zan::Mission::Duel
