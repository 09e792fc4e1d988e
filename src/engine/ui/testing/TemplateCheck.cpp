/*
 * Copies each template into a world of its own and gathers complaints as text instead of stopping
 * at the first. CheckTemplates sets up the world and an inactive parent for the copies, and
 * CheckTree then goes through each copy: components and their handlers, cutscene roles, and the
 * names that widget parts look up. What was logged meanwhile is added after each template. A
 * DataError ends only the step it comes from, so the other templates are still checked.
 */
#include "engine/ui/testing/TemplateCheck.h"

#include "engine/base/Log.h"
#include "engine/cutscene/CutscenePlayer.h"
#include "engine/data/Files.h"
#include "engine/input/Input.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/ui/Handler.h"
#include "engine/ui/WidgetPart.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/WidgetSignal.h"

namespace engine {

namespace {

template <class... Types>
bool IsOneOf(const Field& field) {
    // Types are compared by address, which works because TypeOf gives one object for each type.
    return ((field.type == &TypeOf<Types>) || ...);
}

bool IsHandler(const Field& field) {
    // Check reads all of these through a pointer to Handler that comes from a void pointer. A type
    // added here must therefore have its Handler at its very start.
    return IsOneOf<Handler, WidgetSignal<>, WidgetSignal<float>, WidgetSignal<int>, WidgetSignal<bool>,
                   WidgetSignal<const std::string&>>(field);
}

void Check(const Component& component, const KnownNames* names, std::vector<std::string>& mistakes) {
    const std::string place = component.Owner().Path() + ": " + std::string(component.GetClass().Name());
    // Without known names these complaints are skipped; the handlers below are checked all the
    // same.
    if (const auto* checkable = dynamic_cast<const Checkable*>(&component); checkable && names) {
        const std::string complaint = checkable->Complaint(*names);
        if (!complaint.empty()) mistakes.push_back(place + ": " + complaint);
    }
    // The address of the whole object, whatever base the reference points to; the fields are
    // located from there.
    const void* const whole = dynamic_cast<const void*>(&component);
    for (const Field& field : component.GetClass().GetDescription().Fields()) {
        if (!IsHandler(field)) continue;
        const auto& handler = *static_cast<const Handler*>(field.In(whole));
        // A handler that isn't set is no mistake. One that is set has to be found from the
        // component's owner.
        if (handler && !handler.IsFound(component.Owner())) {
            mistakes.push_back(place + "." + field.name + ": no handler \"" + handler.Name() + "\" here or above");
        }
    }
}

/// Who plays in a cutscene has to stand below its player.
void CheckRoles(const CutscenePlayer& player, std::vector<std::string>& mistakes) {
    if (!player.cutscene) return;
    for (const auto& track : player.cutscene->tracks) {
        const std::string& role = track->TargetPath();
        // A track with an empty role names nobody to look for.
        if (!role.empty() && !player.Owner().Find(role))
            mistakes.push_back(player.Owner().Path() + ": no \"" + role + "\" for its cutscene");
    }
}

void CheckTree(const Object& object, const KnownNames* names, std::vector<std::string>& mistakes) {
    // All at once: widgets without a rectangle get one when they are asked for their names.
    for (const Component* component : ComponentsBelow<Component>(object, Inactive::Included)) {
        Check(*component, names, mistakes);
    }
    for (const auto* player : ComponentsBelow<CutscenePlayer>(object, Inactive::Included))
        CheckRoles(*player, mistakes);
    for (WidgetPart* part : ComponentsBelow<WidgetPart>(object, Inactive::Included)) {
        // Caught for each part, so that one with a missing name doesn't hide the mistakes of those
        // after it.
        try {
            part->FindNames();
        } catch (const DataError& error) {
            mistakes.push_back(part->Owner().Path() + ": " + std::string(part->GetClass().Name()) + ": " +
                               error.what());
        }
    }
}

}  // namespace

std::vector<std::string> CheckTemplates(const Files& files, const KnownNames* names) {
    std::vector<std::string> mistakes;
    World world(files);
    // Set before the first template is loaded, so that the names are there while its data is read.
    world.GetAssets().names = names;
    Input& input = world.AddSystem<Input>(world.GetTime());
    world.AddSystem<Widgets>(world.GetTime(), input, files);
    Object& hidden = world.GetScenes().Permanent().Create("templates");
    // Has to come before the first copy: below an inactive parent the copies stay inactive, and
    // their OnEnabled doesn't run.
    hidden.SetActive(false);
    LogCapture log;
    for (const std::string& name : files.List("templates")) {
        try {
            Object& copy = world.GetTemplates().Get(name).Copy(hidden);
            // The paths in the complaints then show which template is meant.
            copy.SetName(name);
            CheckTree(copy, names, mistakes);
        } catch (const DataError& error) {
            mistakes.push_back(error.what());
        }
        // Taken within the loop, so that messages stand with their template, even one that failed.
        // The first word of a line is cut off; a line without a space stays whole, since npos + 1
        // is 0.
        for (const std::string& line : log.Take()) mistakes.push_back(line.substr(line.find(' ') + 1));
    }
    return mistakes;
}

}  // namespace engine
