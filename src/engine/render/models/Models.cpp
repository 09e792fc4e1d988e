/*
 * Turns the data files of models into ready models, each on first request. The constructor only
 * sorts the files into shared paints and one unread recipe per name; Get builds a model from its
 * recipe through Add and keeps it. Add works through the members in their order and writes into
 * one model, and "like" runs the recipes of others into that same model. Order therefore matters:
 * a part finds its paint and its joint only if they were added before it. Game settings are read
 * apart from this, from the same recipes, and aren't kept.
 */
#include "engine/render/models/Models.h"

#include <stdexcept>

#include "engine/data/Assets.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/render/models/PartText.h"

namespace engine {

struct Models::Recipe {
    std::string file;
    Value value;
    mutable bool open = false;  // while it is being read
};

namespace {

constexpr float Centimetre = 0.01f;

void SetPaint(std::vector<Paint>& paints, const Paint& paint) {
    // Replaces in place, because parts hold a paint's index: a recipe that gives T a new colour
    // after "like" recolours the inherited parts too.
    for (Paint& each : paints) {
        if (each.letter == paint.letter) {
            each = paint;
            return;
        }
    }
    paints.push_back(paint);
}

/// {P: "d24a3a", L: ["fff3cf", 1.2]}: a colour, or a colour and its glow.
void ReadPaints(const Value& from, std::vector<Paint>& paints, Reader& reader) {
    if (!from.AsMap()) return reader.WrongKind(from, "colours by their letters");
    for (const Value::Member& member : *from.AsMap()) {
        if (member.name.size() != 1) reader.Mistake(member.value, "a colour's name is one letter");
        Paint paint{member.name.empty() ? '?' : member.name[0], {}, 0};
        // Only a list of exactly two is a colour with its glow. Whatever else is there goes to the
        // colour's reader, and the glow stays 0.
        const Value::List* both = member.value.AsList();
        if (both && both->size() == 2) {
            TypeIo<Color>::Read((*both)[0], paint.color, reader);
            TypeIo<float>::Read((*both)[1], paint.glow, reader);
        } else {
            TypeIo<Color>::Read(member.value, paint.color, reader);
        }
        SetPaint(paints, paint);
    }
}

/// The sides on which there are copies of a joint and its parts; the first is the one that data describes.
struct Side {
    const char* name;
    bool mirroredInX, mirroredInZ;
};
constexpr Side OneSide[] = {{"", false, false}};
constexpr Side TwoSides[] = {{"Right", false, false}, {"Left", true, false}};
constexpr Side FourSides[] = {
    {"FrontRight", false, false}, {"FrontLeft", true, false}, {"BackRight", false, true}, {"BackLeft", true, true}};

/// The sides of the joint that data calls by that name; none when there is no such joint.
std::vector<Side> SidesOf(const Model& model, const std::string& name) {
    // The exact name comes first, then the names that AddJoint makes: "Wheel" stands for four
    // joints if there is a "FrontRightWheel", and for two if there is a "RightWheel".
    if (model.FindJoint(name) >= 0) return {OneSide[0]};
    if (model.FindJoint("FrontRight" + name) >= 0) return {std::begin(FourSides), std::end(FourSides)};
    if (model.FindJoint("Right" + name) >= 0) return {std::begin(TwoSides), std::end(TwoSides)};
    return {};
}

// For "BackLeft", (40, 20, 60) becomes (-40, 20, -60).
Vec3 ToSide(const Side& side, Vec3 point) {
    return {side.mirroredInX ? -point.x : point.x, point.y, side.mirroredInZ ? -point.z : point.z};
}

struct JointRecipe {
    Vec3 FIELD(at, Vec3(), "cm");  ///< where it turns, seen from the model's origin
    std::string FIELD(under);      ///< the joint that carries it; none: the body
    std::string FIELD(mirror);     ///< "x": there is one on the left too; "xz": two more behind
};

void AddJoint(const Value::Member& member, Model& model, Reader& reader) {
    JointRecipe recipe;
    TypeIo<JointRecipe>::Read(member.value, recipe, reader);
    std::vector<Side> sides(std::begin(OneSide), std::end(OneSide));
    if (recipe.mirror == "x") sides.assign(std::begin(TwoSides), std::end(TwoSides));
    if (recipe.mirror == "xz") sides.assign(std::begin(FourSides), std::end(FourSides));
    for (const Side& side : sides) {
        // The carrier is looked up by its plain name, then by that of the same side: with "x",
        // Hand under Arm gives RightHand on RightArm and LeftHand on LeftArm. It must have been
        // added before, so a parent's index is lower than its child's.
        int parent = recipe.under.empty() ? 0 : model.FindJoint(recipe.under);
        if (parent < 0) parent = model.FindJoint(side.name + recipe.under);
        if (parent < 0) return reader.Mistake(member.value, "there is no joint \"" + recipe.under + "\" above it");
        // The pivot stays measured from the model's origin, not from the carrier.
        model.joints.push_back({side.name + member.name, parent, ToSide(side, recipe.at * Centimetre)});
    }
}

struct LightRecipe {
    std::string FIELD(joint, "Body");
    Vec3 FIELD(at, Vec3(), "cm");
    std::string FIELD(mirror);  ///< "x": one on the left too
    Color FIELD(color);
    Vec2 FIELD(reach, Vec2(), "cm");  ///< half the size of the patch that it lights on the ground
    float FIELD(ahead, 0, "cm");      ///< from the lamp to that patch's middle, along z
    float FIELD(halo, 0, "cm");       ///< radius of the shine round it
};

void AddLight(const Value& from, Model& model, Reader& reader) {
    LightRecipe recipe;
    TypeIo<LightRecipe>::Read(from, recipe, reader);
    const int joint = model.FindJoint(recipe.joint);
    if (joint < 0) return reader.Mistake(from, "there is no joint \"" + recipe.joint + "\"");
    for (const float side : {1.0f, -1.0f}) {
        // The second round, with x negated, is for mirrored lights only; both lamps hang on the
        // same joint.
        if (side < 0 && recipe.mirror != "x") break;
        // Seen from the joint's pivot: with an x of 40 cm and a pivot at 0.1 m, the lamps are at
        // 0.3 and -0.5 m.
        const Vec3 at = recipe.at * Vec3(side, 1, 1) * Centimetre - model.joints[joint].pivot;
        model.lights.push_back(
            {at, joint, recipe.color, recipe.reach * Centimetre, recipe.ahead * Centimetre, recipe.halo * Centimetre});
    }
}

void AddPart(Part part, const Side& side, int joint, Model& model) {
    // Mirroring has to come before the pivot is taken off, as both are measured from the model's
    // origin. With a part at x 0.5 and pivots at 0.4 and -0.4, the right copy ends up at 0.1 and
    // the left one at -0.1.
    if (side.mirroredInX) part = PartText::MirroredInX(part);
    if (side.mirroredInZ) part = PartText::MirroredInZ(part);
    part.joint = static_cast<unsigned char>(joint);
    part.place.origin = part.place.origin - model.joints[joint].pivot;
    model.parts.push_back(part);
}

void AddParts(const Value& lines, const std::string& joint, Model& model, Reader& reader) {
    const std::vector<Side> sides = SidesOf(model, joint);
    if (sides.empty()) return reader.Mistake(lines, "there is no joint \"" + joint + "\"");
    if (!lines.AsList()) return reader.WrongKind(lines, "a list of parts");
    for (const Value& line : *lines.AsList()) {
        if (!line.AsText()) {
            reader.WrongKind(line, "a part");
            continue;
        }
        // A bad line costs only itself: its mistake is noted and the next lines are still read.
        try {
            for (Part part : PartText::Read(*line.AsText())) {
                // PartText leaves the letter in paint; here it becomes the index into the model's
                // paints. The copies from one line share their letter, so an unknown one throws
                // before any of them is added.
                const int paint = model.FindPaint(static_cast<char>(part.paint));
                if (paint < 0)
                    throw std::invalid_argument(std::string("unknown colour \"") + static_cast<char>(part.paint) +
                                                "\"");
                part.paint = static_cast<unsigned char>(paint);
                for (const Side& side : sides) AddPart(part, side, model.FindJoint(side.name + joint), model);
            }
        } catch (const std::invalid_argument& error) {
            reader.Mistake(line, "\"" + *line.AsText() + "\": " + error.what());
        }
    }
}

/// What is turned or changes its width towards its upper end isn't a box along the axes.
bool IsHull(const Part& part) {
    // A turn about y or z brings right.x below 1, and one about x does so with up.y, so these two
    // find every turn.
    return part.place.right.x < 1 || part.place.up.y < 1 || part.top != Vec2(1, 1) || part.shift != Vec2();
}

/// Lines like those of parts, without shape and colour: "30,240,30@".
void AddSolids(const Value& lines, Model& model, Reader& reader) {
    for (const Value& line : *lines.AsList()) {
        try {
            const std::string* const text = line.AsText();
            if (!text) throw std::invalid_argument("expected a text");
            // The added "bP" makes it a box, in a colour that isn't looked up here. "30,240,30@"
            // gives half sizes of 0.15, 1.2 and 0.15 m with the centre 1.2 m up.
            for (const Part& part : PartText::Read("bP" + *text)) {
                if (IsHull(part))
                    model.hulls.push_back(part.AsHull());
                else
                    model.solids.push_back({part.place.origin, part.half});
            }
        } catch (const std::invalid_argument& error) {
            reader.Mistake(line, error.what());
        }
    }
}

}  // namespace

Models::Models(const Files& files) {
    for (const std::string& name : files.List("models")) {
        const std::string file = "models/" + name + ".json5";
        const Value all = files.Read(file);
        if (!all.AsMap()) throw DataError(file + ": expected models by their names");
        for (const Value::Member& member : *all.AsMap()) {
            if (member.name == "paints") {
                // The paints of all files gather in one list, which Get copies into a model before
                // its recipe is read.
                Reader reader(file);
                ReadPaints(member.value, paints, reader);
                reader.ThrowMistakes();
                continue;
            }
            // An empty slot means that the name is new. A filled one already has its recipe, whose
            // file goes into the message.
            auto& recipe = recipes[member.name];
            if (recipe) {
                throw DataError(file + ":" + std::to_string(member.value.Line()) + ": there is a \"" + member.name +
                                "\" in " + recipe->file + " too");
            }
            recipe = std::make_unique<Recipe>(Recipe{file, member.value, false});
        }
    }
}

// Stands here because a unique_ptr can only delete a Recipe where that type is complete, and the
// header merely declares it.
Models::~Models() = default;

std::vector<std::string> Models::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, recipe] : recipes) names.push_back(name);
    return names;
}

const Models::Recipe& Models::Find(const std::string& name) const {
    const auto found = recipes.find(name);
    if (found != recipes.end()) return *found->second;
    std::vector<std::string_view> known;
    for (const auto& [each, recipe] : recipes) known.push_back(each);
    throw DataError("there is no model \"" + name + "\"" + DidYouMean(name, known));
}

const Model& Models::Get(const std::string& name) {
    const auto found = models.find(name);
    if (found != models.end()) return *found->second;

    auto model = std::make_unique<Model>();
    model->name = name;
    model->paints = paints;
    // Joint 0 is the body, without a parent and with its pivot at the origin. Joints without
    // "under" and parts given as a plain list land on it.
    model->joints = {{"Body", -1, {}}};
    Add(Find(name), *model);
    model->Measure();
    // Stored only when complete: if Add throws, no half-built model stays behind. The reference
    // outlasts later additions, as the map holds pointers.
    return *(models[name] = std::move(model));
}

/// In the order of its members: what a recipe is like comes first, so that it can change it.
void Models::Add(const Recipe& recipe, Model& model) const {
    Reader reader(recipe.file);
    const Reader::Place place(reader, model.name);
    if (!recipe.value.AsMap()) reader.WrongKind(recipe.value, "a model");
    // If A is like B and B is like A, the recursion comes back to A while it is open and would not
    // end. The mark is taken off after the members, so two bases may share a third.
    if (recipe.open) throw DataError(recipe.file + ": " + model.name + " is like itself");
    recipe.open = true;
    for (const Value::Member& member : recipe.value.AsMap() ? *recipe.value.AsMap() : Value::Map()) {
        const Value& value = member.value;
        if (member.name == "like") {
            std::vector<std::string> names;
            TypeIo<std::vector<std::string>>::Read(value, names, reader);
            // The base has a reader of its own, so its mistakes are reported with its own file.
            for (const std::string& name : names) Add(Find(name), model);
        } else if (member.name == "paints") {
            ReadPaints(value, model.paints, reader);
        } else if (member.name == "joints" && value.AsMap()) {
            for (const Value::Member& joint : *value.AsMap()) AddJoint(joint, model, reader);
        } else if (member.name == "parts" && value.AsMap()) {
            for (const Value::Member& parts : *value.AsMap()) AddParts(parts.value, parts.name, model, reader);
        } else if (member.name == "parts") {
            // A plain list belongs to the body; AddParts reports what is neither a map nor a list.
            AddParts(value, "Body", model, reader);
        } else if (member.name == "lights" && value.AsList()) {
            for (const Value& light : *value.AsList()) AddLight(light, model, reader);
        } else if (member.name == "solid" && value.AsList()) {
            AddSolids(value, model, reader);
        } else if (member.name == "layer") {
            TypeIo<std::string>::Read(value, model.layer, reader);
        } else if (member.name == "contact") {
            Vec2 contact;
            TypeIo<Vec2>::Read(value, contact, reader);
            model.contact.darkness = contact.x;
            // The width is a length in cm, 20 giving 0.2 m, while the darkness is taken as it
            // stands.
            model.contact.width = contact.y * Centimetre;
        } else if (member.name != "game") {
            // Also reached by "joints", "lights" and "solid" when they are of the wrong kind.
            // "game" is let through, as ReadGameSettings reads it.
            reader.Mistake(value, "unknown member \"" + member.name + "\"" +
                                      DidYouMean(member.name, {"like", "paints", "joints", "parts", "lights", "solid",
                                                               "layer", "contact", "game"}));
        }
    }
    recipe.open = false;
    reader.ThrowMistakes();
}

void Models::ReadGameSettings(const std::string& name, void* to, const Type& type, Assets& assets) const {
    const Recipe& recipe = Find(name);
    AssetReader reader(recipe.file, assets);
    const Reader::Place place(reader, name);
    // The bases write into the same settings first and the model's own "game" comes last, wherever
    // "like" stands among the members. In Add, by contrast, the place of "like" counts.
    if (const Value* const bases = recipe.value.Find("like")) {
        std::vector<std::string> names;
        TypeIo<std::vector<std::string>>::Read(*bases, names, reader);
        for (const std::string& each : names) ReadGameSettings(each, to, type, assets);
    }
    if (const Value* const own = recipe.value.Find("game")) type.read(*own, to, reader);
    reader.ThrowMistakes();
}

}  // namespace engine
