#include "tests/TestContext.h"

#include <cmath>

#include "core/container/BaseBindoraContext.h"
#include "core/container/PostResolve.h"
#include "engine/data/Value.h"

using namespace Vontra;

static void ReadSettings(Component& component, const Value& settings) {
    ObjectReader reader("settings", component.GetWorld().GetTemplates());
    reader.roots = &component.Owner().GetScene().Roots();
    for (const auto& [field, value] : *settings.AsMap()) {
        if (field == "type") continue;
        component.GetClass().GetDescription().ReadField(field, value, dynamic_cast<void*>(&component), reader);
    }
    reader.ThrowMistakes();
}

void ReadSettings(Component& component, const char* settings) {
    ReadSettings(component, Value::Parse(settings, "settings"));
}

/// Takes its beans one by one.
class TestContext::Container final : public BaseBindoraContext {
    COMPONENT()
public:
    Container() {
        IsTestContext = true;
        stage = Stage::Started;
    }

    void Start(Component& bean) {
        AddToSingletonContext(bean);
        beans.push_back(&bean);
        for (Component* each : beans) InjectBeanFields(*each);
        PostResolve({&bean}, {});
    }

private:
    std::vector<Component*> beans;
};

TestContext::TestContext(Nobody)
    : files(GAME_DATA),
      world(files),
      scene(world.GetScenes().Permanent()),
      container(scene.Create("TestContext").Add<Container>()) {
    files.Mount(TEST_DATA);
    Contexts& contexts = Contexts::Of(world);
    contexts.global = contexts.scene = &container;
}

namespace {

const ComponentClass& FindClass(const std::type_info& type, const std::string* name) {
    std::vector<const ComponentClass*> found;
    std::string names;
    for (const Class* each : Class::All()) {
        const auto* const component = dynamic_cast<const ComponentClass*>(each);
        if (!component || each->IsAbstract() || !IsKindOf(each->CppType(), type)) continue;
        if (name && each->Name() != *name) continue;
        found.push_back(component);
        names += " " + each->FullName();
    }
    if (found.size() != 1) {
        throw std::logic_error("a test needs one " + TypeName(type) + ", and there are " +
                               std::to_string(found.size()) + names);
    }
    return *found[0];
}

}  // namespace

void* TestContext::Start(const std::type_info& type, const char* settings) {
    const Value values = Value::Parse(settings, "settings");
    const Value* const name = values.Find("type");
    const ComponentClass& found = FindClass(type, name ? name->AsText() : nullptr);

    Object& object = scene.Create(std::string(found.Name()));
    object.SetActive(false);
    Component& bean = object.Add(found);
    ReadSettings(bean, values);
    container.Start(bean);
    object.SetActive(true);
    for (const TypedPointer& each : AsEachType(dynamic_cast<void*>(&bean), typeid(bean))) {
        if (each.type == &type) return each.object;
    }
    return nullptr;
}

void TestContext::Run(float seconds) {
    const long frames = std::lround(seconds / Time::Step);
    for (long i = 0; i < frames; ++i) world.RunFrame(Time::Step);
}
