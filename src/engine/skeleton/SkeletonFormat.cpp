/*
 * Reads the JSON text of a rig or part into SkeletonData, and throws at the first thing that does
 * not fit. Field wraps a JSON value together with a link to the field it came from, so an error
 * can spell out the path. Names are turned into indices while reading, which is why Parse takes
 * bones before slots and both before animations and attachments. Later code can then index its
 * lists directly.
 */
#include "engine/json/Json.h"
#include "engine/skeleton/SkeletonData.h"

#include <functional>

// Everything that posing and drawing rely on is checked here, so that they need no checks of their own.
namespace Trellis
{

namespace
{

constexpr std::string_view formatName = "part-skeleton 1";

// A value of the file that knows where it stands.
class Field
{
public:
    // Holds references only: the document, the parent field and the name must outlive it.
    explicit Field(Json const& value, Field const* parent = nullptr, std::string_view name = {}, size_t index = 0)
        : m_value(value)
        , m_parent(parent)
        , m_name(name)
        , m_index(index)
    {
    }

    // An absent member and a written null look the same here.
    bool IsMissing() const { return m_value.is_null(); }
    bool IsText() const { return m_value.is_string(); }
    std::string_view Name() const { return m_name; }

    // The result must not outlive this field.
    Field operator[](std::string_view name) const
    {
        Expect(m_value.is_object(), "expected an object");
        auto const found = m_value.find(name);
        return Field(found == m_value.end() ? missing : *found, this, name);
    }

    // Past the end the result is a missing field and not an error, which lets a key leave out its
    // curve. Reading a required number from it still throws, with the place.
    Field operator[](size_t index) const { return Field(index < Count() ? m_value[index] : missing, this, {}, index); }

    // A missing list is an empty one.
    size_t Count() const
    {
        Expect(m_value.is_array() || IsMissing(), "expected a list");
        // A null has size zero.
        return m_value.size();
    }

    void ForEachElement(std::function<void(Field const&)> const& visit) const
    {
        for (size_t index = 0; index < Count(); ++index)
            visit((*this)[index]);
    }

    void ForEachMember(std::function<void(Field const&)> const& visit) const
    {
        Expect(m_value.is_object() || IsMissing(), "expected an object");
        for (auto member = m_value.begin(); member != m_value.end(); ++member)
            visit(Field(member.value(), this, member.key()));
    }

    float Number() const
    {
        // The type is tested first, so a wrong one is reported with its place. The limit stays far
        // inside the range of a float.
        Expect(m_value.is_number() && std::abs(m_value.get<double>()) < 1e9, "expected a number");
        return m_value.get<float>();
    }

    float NumberOrZero() const { return IsMissing() ? 0 : Number(); }
    // A list of odd length fails here, since the second number of its last pair is missing.
    Vec2 PointAt(size_t index) const { return {(*this)[index].Number(), (*this)[index + 1].Number()}; }

    size_t Below(size_t limit) const
    {
        // Negative numbers and fractions are refused, and with a limit of zero so is everything.
        Expect(m_value.is_number_unsigned() && m_value.get<size_t>() < limit, "the number is out of range");
        return m_value.get<size_t>();
    }

    // The reference leads into the document, so it may be kept after the field is gone.
    std::string const& Text() const
    {
        Expect(IsText(), "expected a text");
        return m_value.get_ref<std::string const&>();
    }

    std::string TextOrEmpty() const { return IsMissing() ? std::string() : Text(); }

    Color Colour() const
    {
        // The file writes colours without the leading sign that Color::Parse is given.
        auto const colour = Color::Parse("#" + Text());
        Expect(colour.has_value(), "expected a colour");
        return *colour;
    }

    size_t Known(std::optional<size_t> index) const
    {
        Expect(index.has_value(), "the name is not declared before");
        return *index;
    }

    void Expect(bool holds, char const* problem) const
    {
        if (holds)
            return;
        JsonError error(problem);
        // Walks outwards and puts one step in front each time. For the x of the third bone it adds
        // the member x, then element 2, then the member bones. The root has no parent and adds
        // nothing.
        for (auto const* field = this; field->m_parent; field = field->m_parent)
            error = field->m_name.empty() ? error.InElement(field->m_index) : error.InMember(field->m_name);
        throw error;
    }

private:
    // Fields hold a reference to their value, so the missing ones need a null that outlives them.
    static inline Json const missing;

    Json const& m_value;
    Field const* m_parent;
    std::string_view m_name;
    size_t m_index;
};

AtlasPage ReadPage(Field const& page)
{
    auto const& material = page["material"].Text();
    // A word counts anywhere within the material's text. Multiply wins when both words occur.
    auto const has = [&](std::string_view word) { return material.find(word) != std::string::npos; };
    return {.Image = page["image"].Text(),
        .Blend = has("Multiply") ? BlendMode::Multiply
            : has("Screen")      ? BlendMode::Screen
                                 : BlendMode::Normal};
}

void AddBone(SkeletonData& data, Field const& field)
{
    // A bone may be a bare text, which is its name; the rest then keeps its defaults.
    BoneData bone{.Name = field.IsText() ? field.Text() : field["name"].Text()};
    if (!field.IsText())
    {
        // The parent is sought among the bones read so far, and this one is not listed yet. That
        // forces parents to come first and rules out cycles, as posing in one pass needs.
        if (auto const parent = field["parent"]; !parent.IsMissing())
            bone.Parent = parent.Known(data.FindBone(parent.Text()));
        bone.Position = {field["x"].NumberOrZero(), field["y"].NumberOrZero()};
        bone.Rotation = field["rotation"].NumberOrZero();
    }
    // The index is the size before the bone is added. Of two bones with the same name, the lookup
    // keeps the first.
    data.BoneIndices.emplace(bone.Name, data.Bones.size());
    data.Bones.push_back(std::move(bone));
}

void AddSlot(SkeletonData& data, Field const& field)
{
    SlotData slot{.Name = field.IsText() ? field.Text() : field["name"].Text()};
    if (!field.IsText())
    {
        slot.Bone = field["bone"].Known(data.FindBone(field["bone"].Text()));
        slot.Colour = field["color"].IsMissing() ? Color::White() : field["color"].Colour();
        // This name is not looked up. If no skin has it, the slot shows nothing.
        slot.Attachment = field["attachment"].TextOrEmpty();
    }
    data.SlotIndices.emplace(slot.Name, data.Slots.size());
    data.Slots.push_back(std::move(slot));
}

void ReadVertices(SkeletonData const& data, Field const& field, AttachmentData& attachment)
{
    auto const vertices = field["vertices"];
    auto const bones = field["bones"];
    // Without bones the numbers are plain pairs: 10, 20, 30, 40 make two vertices, each with one
    // influence of weight 1.
    if (bones.Count() == 0)
    {
        for (size_t index = 0; index < vertices.Count(); index += 2)
            attachment.Influences.push_back({.Position = vertices.PointAt(index)});
        return;
    }
    // Two lists are read side by side. In bones, each vertex has a count and then that many bone
    // indices; in vertices, each influence has x, y and weight. With bones 2, 0, 3, 1, 0, the
    // first vertex takes bones 0 and 3 with numbers 0 to 5, and the second takes bone 0 with
    // numbers 6 to 8.
    size_t next = 0;
    for (size_t index = 0; index < bones.Count();)
    {
        // The count is stored in one byte, hence the limit.
        auto const count = bones[index++].Below(256);
        attachment.InfluenceCounts.push_back(static_cast<uint8_t>(count));
        for (size_t influence = 0; influence < count; ++influence, next += 3)
            attachment.Influences.push_back({bones[index++].Below(data.Bones.size()), vertices.PointAt(next), vertices[next + 2].Number()});
    }
}

AttachmentData ReadAttachment(SkeletonData const& data, Field const& field)
{
    AttachmentData attachment{.Name = field["name"].Text(), .Slot = field["slot"].Known(data.FindSlot(field["slot"].Text()))};
    ReadVertices(data, field, attachment);
    // A weighted attachment has one count for each vertex; otherwise there is one influence for
    // each.
    auto const vertexCount = attachment.IsWeighted() ? attachment.InfluenceCounts.size() : attachment.Influences.size();
    if (field["type"].Text() == "clipping")
    {
        field["vertices"].Expect(vertexCount >= 3, "an outline needs three corners");
        attachment.ClipEnd = field["end"].Text();
        // An outline has no picture, so page, uvs and triangles are not read.
        return attachment;
    }

    field["type"].Expect(field["type"].Text() == "mesh", "expected \"mesh\" or \"clipping\"");
    // Corners are stored in 16 bits, and this limit makes the cast below lossless.
    field["vertices"].Expect(vertexCount <= UINT16_MAX, "there are too many");
    attachment.Page = field["page"].Below(data.Pages.size());
    auto const uvs = field["uvs"];
    uvs.Expect(uvs.Count() == vertexCount * 2, "expected two numbers for each vertex");
    for (size_t index = 0; index < uvs.Count(); index += 2)
        attachment.Uvs.push_back(uvs.PointAt(index));
    auto const triangles = field["triangles"];
    // A missing list passes as empty, and the mesh then has no triangles.
    triangles.Expect(triangles.Count() % 3 == 0, "expected three corners for each triangle");
    triangles.ForEachElement(
        [&](Field const& corner) { attachment.Triangles.push_back(static_cast<uint16_t>(corner.Below(vertexCount))); });
    return attachment;
}

KeyCurve ReadCurve(Field const& curve)
{
    if (curve.IsMissing())
        return {};
    // Four numbers are the two handles, x before y. A value of another type fails in PointAt,
    // which wants a list.
    if (!curve.IsText())
        return {KeyCurve::Kind::Bezier, curve.PointAt(0), curve.PointAt(2)};
    curve.Expect(curve.Text() == "step", "expected \"step\" or four numbers");
    return {.Shape = KeyCurve::Kind::Step};
}

// A key is its time, so many values, and its curve.
template<class T>
Timeline<T> ReadTimeline(Field const& keys, size_t valueCount, T (*readValue)(Field const& key))
{
    Timeline<T> timeline;
    keys.ForEachElement(
        [&](Field const& key)
        {
            // The typed zero is needed: a bare 0 could also be taken for a null text pointer and
            // make the call ambiguous.
            auto const time = key[size_t{0}].Number();
            // Equal times are allowed and make a jump: KeyAt picks the last key that is not later
            // than the time asked for, so ValueAt does not divide by the zero gap between them.
            key.Expect(timeline.Keys.empty() || time >= timeline.Keys.back().Time, "the key comes before the last one");
            // The curve follows the time and the values: at index 3 for a point, at index 2 for a
            // single value.
            timeline.Keys.push_back({time, readValue(key), ReadCurve(key[valueCount + 1])});
        });
    return timeline;
}

BoneTimelines ReadBoneTimelines(Field const& bone)
{
    auto const point = [](Field const& key) { return key.PointAt(1); };
    return {ReadTimeline<Vec2>(bone["translate"], 2, point),
        ReadTimeline<float>(bone["rotate"], 1, [](Field const& key) { return key[1].Number(); }),
        ReadTimeline<Vec2>(bone["scale"], 2, point)};
}

SlotTimelines ReadSlotTimelines(SkeletonData const& data, Field const& slot)
{
    // The member's name is the slot's name. A null attachment in a key becomes the empty name,
    // which hides the slot from then on.
    return {slot.Known(data.FindSlot(slot.Name())),
        ReadTimeline<std::string>(slot["attachment"], 1, [](Field const& key) { return key[1].TextOrEmpty(); }),
        ReadTimeline<Color>(slot["color"], 1, [](Field const& key) { return key[1].Colour(); })};
}

Animation ReadAnimation(SkeletonData const& data, Field const& field)
{
    Animation animation{.Name = std::string(field.Name()), .Duration = field["duration"].Number()};
    field["duration"].Expect(animation.Duration >= 0, "it cannot be negative");
    // Bones that the clip leaves out keep empty timelines, so a track can index this list by any
    // bone of the rig.
    animation.Bones.resize(data.Bones.size());
    field["bones"].ForEachMember(
        [&](Field const& bone) { animation.Bones[bone.Known(data.FindBone(bone.Name()))] = ReadBoneTimelines(bone); });
    field["slots"].ForEachMember([&](Field const& slot) { animation.Slots.push_back(ReadSlotTimelines(data, slot)); });
    // Members come in the order of the JSON object, but FindSlot does a binary search by slot
    // index.
    std::ranges::sort(animation.Slots, {}, &SlotTimelines::Slot);
    return animation;
}

}

SkeletonData SkeletonData::Parse(std::string_view json)
{
    // Needs a name of its own, because the fields below refer into it until the end.
    auto const document = ParseJson(json);
    Field const file(document);
    // Tested before anything else, so a file of another format fails with this message and not
    // with a puzzling one further down.
    file["format"].Expect(file["format"].Text() == formatName, "this version of the format is not known");

    SkeletonData data{.Name = file["name"].TextOrEmpty()};
    file["pages"].ForEachElement([&](Field const& page) { data.Pages.push_back(ReadPage(page)); });
    file["bones"].ForEachElement([&](Field const& bone) { AddBone(data, bone); });
    file["slots"].ForEachElement([&](Field const& slot) { AddSlot(data, slot); });
    file["drawOrder"].ForEachElement([&](Field const& slot) { data.DrawOrder.push_back(slot.Below(data.Slots.size())); });
    file["animations"].ForEachMember([&](Field const& field) { data.Animations.emplace(field.Name(), ReadAnimation(data, field)); });
    // Earlier skins are passed over unread. The list needs a name here, since the fields taken
    // from it point back to it.
    if (auto const skins = file["skins"]; skins.Count() > 0)
        skins[skins.Count() - 1]["attachments"].ForEachElement(
            [&](Field const& field) { data.Attachments.push_back(ReadAttachment(data, field)); });
    return data;
}

}
