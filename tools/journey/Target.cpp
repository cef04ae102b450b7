/*
 * Finds the objects that a step speaks of, and the points where a finger reaches them. A Target
 * reads its names from the step; Find then starts at the scene's roots and narrows the set name by
 * name, walking active objects and sorting them by their place. ShownRect works out what is left
 * of an object on the screen, and the tests for shown objects and the search for a touch point
 * both build on it. No result is kept, so each search sees the tree as it is at that moment.
 */
#include "tools/journey/Target.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Clip.h"
#include "engine/input/Dispatch.h"
#include "engine/input/Handlers.h"
#include "engine/input/Input.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"

namespace Trellis::Journeys
{

namespace
{

using Objects = std::vector<Ref<SceneObject>>;

// A star stands for any characters.
bool MatchesPattern(std::string_view text, std::string_view pattern)
{
    // What stands before the first star has to open the text. The loop then tries the rest of the
    // pattern at each later place, the end of the text included, so a star may also stand for
    // nothing. "Page * of *" fits "Page 3 of 10": after "Page " the rest " of *" fits from the
    // blank behind the 3.
    auto const star = pattern.find('*');
    if (star == std::string_view::npos)
        return text == pattern;
    if (!text.starts_with(pattern.substr(0, star)))
        return false;
    for (auto start = star; start <= text.size(); ++start)
    {
        if (MatchesPattern(text.substr(start), pattern.substr(star + 1)))
            return true;
    }
    return false;
}

std::string TextOf(SceneObject const& object)
{
    auto const text = object.Find<Text>();
    if (!text || !text->IsEnabled())
        return {};
    auto shown = text->GetText();
    if (!text->Settings().IsRichText)
        return shown;
    auto const tags = FindRichTextTags(shown);
    // Goes from the last tag to the first, because an erasure shifts what follows it and would
    // spoil the places of later tags.
    for (auto tag = tags.rbegin(); tag != tags.rend(); ++tag)
        shown.erase(tag->Begin, tag->End - tag->Begin);
    // U+2060 is the invisible word joiner; left in, it would make a text differ from the same
    // words in a script.
    return ReplaceAll(shown, "\u2060", "");
}

bool Matches(SceneObject const& object, Word const& name)
{
    // A text has to exist before the pattern is tried, since "*" also fits the empty string that
    // TextOf returns for objects without one.
    if (name.IsQuoted)
        return object.Find<Text>() && MatchesPattern(TextOf(object), name.Text);
    // The name of a field finds its object without the prefix: m_playButton finds playButton. The
    // class of a component is compared with the whole word.
    std::string_view const field = name.Text;
    return object.Name() == field.substr(field.starts_with("m_") ? 2 : 0)
        || std::ranges::any_of(object.Components(),
            [&](auto const& component)
            {
                auto const* const type = ComponentClass::Of(*component);
                return type && type->Name() == name.Text;
            });
}

bool IsShown(SceneObject const& object)
{
    // The parents are asked too, because a group without opacity hides whatever it holds.
    for (auto const* group = &object; group; group = group->Parent())
    {
        if (group->Opacity() <= 0)
            return false;
    }
    return !ShownRect(object).IsEmpty();
}

void Collect(SceneObject& object, std::function<bool(SceneObject const&)> const& test, Objects& found)
{
    // An inactive object ends the walk here, and its children are not visited.
    if (!object.IsActive())
        return;
    // Scopes may lie inside one another, so an object can be reached twice; the search in found
    // keeps it from counting twice for an ordinal. A scope is tested itself as well, so two names
    // in a row may fit the same object.
    if (test(object) && std::ranges::find(found, Ref<SceneObject>(&object)) == found.end())
        found.emplace_back(&object);
    for (auto const& child : object.Children())
        Collect(*child, test, found);
}

// The rows of a list are in no order in the tree.
Objects CollectInReadingOrder(Objects const& scopes, std::function<bool(SceneObject const&)> const& test)
{
    Objects found;
    for (auto const& scope : scopes)
        Collect(*scope, test, found);
    std::ranges::sort(found, {},
        [](auto const& object)
        {
            auto const rect = object->WorldRect();
            // The higher top comes first, then the smaller X. Rounding puts tops of 299.8 and
            // 300.2 into one row, where X decides, and the id settles ties so that #2 picks the
            // same object each time.
            return std::tuple(-std::lround(rect.Top()), rect.X, object->InstanceId());
        });
    return found;
}

Objects Roots()
{
    Objects roots;
    for (auto const& root : SceneObject::Roots())
        roots.emplace_back(root.get());
    return roots;
}

// What lies on a stage is counted in units, and seen through the camera.
Rect ViewAround(SceneObject const& object)
{
    if (auto const canvas = object.FindUp<Canvas>(); canvas && canvas->Mode() == CanvasMode::Stage)
        return Camera::Main()->View();
    return Rect::FromCorners({}, Platform::Get().ScreenSize().ToVec2());
}

SceneObject* ControlOf(SceneObject* object)
{
    // The object itself may be the control; null means that neither it nor a parent hears of
    // presses or clicks.
    while (object && !Dispatch::Has<IPressHandler>(*object) && !Dispatch::Has<IClickHandler>(*object))
        object = object->Parent();
    return object;
}

}

Target::Target(Step& step)
{
    // The first word is taken even if it is a number. After that a bare number ends the target and
    // is left for the command, while a quoted "12" still counts as a text.
    do
    {
        auto const& word = step.Next();
        if (word.IsQuoted || !word.Text.starts_with('#'))
        {
            m_parts.push_back({word});
            continue;
        }
        // What does not parse becomes 0 and is refused together with #0, because 0 means "take
        // them all" in a Part.
        auto const ordinal = ParseNumber<size_t>(std::string_view(word.Text).substr(1)).value_or(0);
        if (m_parts.empty() || ordinal == 0)
            throw std::runtime_error("a number such as #2 counts from 1 and follows a name or a text");
        m_parts.back().Ordinal = ordinal;
    } while (!step.AtEnd() && !step.HasNumber());
}

Objects Target::FindShown() const
{
    return Find(IsShown);
}

Objects Target::FindActive() const
{
    return Find([](SceneObject const&) { return true; });
}

Objects Target::Find(bool (*counts)(SceneObject const&)) const
{
    auto found = Roots();
    for (auto const& part : m_parts)
    {
        // Each part searches inside the results of the one before, and its ordinal counts over all
        // of them together. "NovelRow #2 m_playButton" looks in the second row, "NovelRow
        // m_playButton #2" takes the second button of all rows. The test applies to the outer
        // names too, so FindShown finds nothing inside a row that is not shown itself. An ordinal
        // beyond the end gives an empty result, not an exception.
        found = CollectInReadingOrder(found, [&](auto const& object) { return Matches(object, part.Name) && counts(object); });
        if (part.Ordinal > 0)
            found = part.Ordinal <= found.size() ? Objects{found[part.Ordinal - 1]} : Objects();
    }
    return found;
}

Rect ShownRect(SceneObject const& object)
{
    auto rect = object.WorldRect().Intersection(ViewAround(object));
    // Cuts the rectangle by the clips of the parents; a clip on the object itself does not count.
    // The climb ends at an object that starts its own layer, so clips above that are left out. A
    // clip's rectangle is in its own coordinates and has to be brought into the world first.
    for (auto const* inner = &object; inner->Parent() && !Canvas::StartsOwnLayer(*inner); inner = inner->Parent())
    {
        auto const clip = inner->Parent()->Find<Clip>();
        if (clip && clip->IsEnabled())
            rect = rect.Intersection(clip->Node().LocalToWorld().BoundsOf(clip->ClipRect()));
    }
    return rect;
}

std::optional<Vec2> TouchPoint(SceneObject& object)
{
    auto const rect = ShownRect(object);
    auto* const control = ControlOf(&object);
    std::optional<Vec2> secondBest;

    // The middle may be taken by something else, as that of a popup's backdrop is.
    for (auto const share : {Vec2{0.5f, 0.5f}, {0.5f, 0.9f}, {0.5f, 0.1f}, {0.1f, 0.5f}, {0.9f, 0.5f}, {0.03f, 0.97f}})
    {
        // A share of {0.5, 0.9} in a rectangle at (100, 200) with size (50, 40) gives the point
        // (125, 236).
        auto const point = rect.Min() + rect.Size() * share;
        auto const hit = Input::HitTest(point);
        if (!hit)
            continue;
        // The hit may be a different child of the same control. That is good enough, as the climb
        // from there ends at the same handler.
        auto* const hitControl = ControlOf(hit.Get());
        if (control && hitControl == control)
            return point;

        // A widget is reached through a control that it holds, and a plain label through whatever it stands on.
        if (!secondBest && (hit->IsWithin(object) || (!control && object.IsWithin(*hit))))
            secondBest = point;
    }
    return secondBest;
}

Objects ShownControls()
{
    return CollectInReadingOrder(Roots(),
        [](auto const& object)
        {
            return (Dispatch::Has<IPressHandler>(object) || Dispatch::Has<IClickHandler>(object)
                       || Dispatch::Has<ILongPressHandler>(object))
                && IsShown(object);
        });
}

std::string DescribeScreen()
{
    constexpr size_t mostTexts = 40;
    std::vector<std::string> texts;
    for (auto const& object : CollectInReadingOrder(Roots(), [](auto const& object) { return !TextOf(object).empty() && IsShown(object); }))
    {
        // Texts beyond the limit are left out, so that the message stays short; those first in
        // reading order remain. A line break is written as \n, as in a script.
        if (texts.size() < mostTexts)
            texts.push_back('"' + ReplaceAll(TextOf(*object), "\n", "\\n") + '"');
    }
    return texts.empty() ? "the screen shows no text" : fmt::format("the screen shows {}", fmt::join(texts, " "));
}

}
