/*
 * Turns parsed layout elements into a tree of scene objects and ties its parts together.
 * BuildElement attaches an element's components, lets Populate bind fields, apply attributes and
 * build children, and then applies the collected placement. Field paths are looked up in m_scopes,
 * a stack of the components and records around the current element, which Populate cuts back when
 * an element is done. An Include shares one object with the root it names: a further builder fills
 * that object from the included layout, and a Slot there takes the children of the Include.
 */
#include "engine/layout/LayoutBuilder.h"

#include "engine/base/Guards.h"
#include "engine/base/Shutdown.h"
#include "engine/controls/StateLooks.h"
#include "engine/layout/Instantiate.h"
#include "engine/layout/Placement.h"
#include "engine/layout/SceneBuilder.h"
#include "engine/layout/StyleSheet.h"

#include <fmt/format.h>

#include <map>
#include <ranges>

namespace Trellis
{

namespace
{

constexpr int maxIncludeDepth = 24;

struct ParsedLayouts
{
    std::map<std::string, XmlElement, std::less<>> Roots;
};

XmlElement const& RootOf(std::string_view path)
{
    auto& roots = Singleton<ParsedLayouts>().Roots;
    if (auto const found = roots.find(path); found != roots.end())
        return found->second;
    // References handed out stay valid while other layouts are added, since map nodes do not move;
    // nested builds rely on that. A layout that fails to parse leaves no entry and is read again
    // next time.
    return roots.emplace(path, XmlElement::Read(fmt::format("{}.xml", path))).first->second;
}

XmlElement const& IncludedBy(XmlElement const& include, int depth)
{
    auto const path = include.ValueOf("layout");
    // Without a limit, a layout that includes itself would recurse without end. A plain chain of
    // includes that is too deep ends here as well.
    if (depth > maxIncludeDepth)
        include.Fail("includes itself");
    if (!Singleton<ParsedLayouts>().Roots.contains(path) && !LayoutExists(path))
        include.Fail(fmt::format("there is no layout \"{}\"", path));
    return RootOf(path);
}

// Gives an error the place of the element.
template<class Step>
void At(XmlElement const& element, Step const& step)
{
    try
    {
        step();
    }
    catch (LayoutError const&)
    {
        throw;
    }
    catch (std::exception const& error)
    {
        element.Fail(error.what());
    }
}

std::string NameFor(XmlElement const& element)
{
    if (auto const name = element.ValueOf("name"); !name.empty())
        return std::string(name);
    if (auto const fields = SplitWords(element.ValueOf("field")); !fields.empty())
        return std::string(fields[0].substr(fields[0].starts_with("m_") ? 2 : 0));
    // "Parts/Button" gives "Button". A text without a slash is kept whole, since npos + 1 is 0.
    auto const path = element.Tag == "Include" ? element.ValueOf("layout") : std::string_view(element.Tag);
    return std::string(path.substr(path.rfind('/') + 1));
}

void AttachComponents(XmlElement const& element, SceneObject& object, int depth)
{
    if (element.Tag == "Include")
        AttachComponents(IncludedBy(element, depth), object, depth + 1);
    else if (element.Tag != "Node")
        At(element, [&] { SceneBuilder::AttachOnce(object, element.Tag); });

    for (auto const* const source : StyleSheet::Get().Cascade(element))
    {
        for (auto const name : SplitWords(source->ValueOf("with")))
            At(*source, [&] { SceneBuilder::AttachOnce(object, name); });
    }
}

void CollectAttributes(XmlElement const& element, int depth, std::vector<XmlAttribute const*>& attributes)
{
    if (element.Tag == "Include")
        CollectAttributes(IncludedBy(element, depth), depth + 1, attributes);
    for (auto const* const source : StyleSheet::Get().Cascade(element))
    {
        for (auto const& attribute : source->Attributes)
            attributes.push_back(&attribute);
    }
}

void AttachStateLooks(XmlElement const& element, SceneObject& object, int depth)
{
    std::vector<XmlAttribute const*> attributes;
    CollectAttributes(element, depth, attributes);
    if (std::ranges::none_of(attributes, [](auto const* attribute) { return StateLooks::IsLook(attribute->Name); }))
        return;
    SceneBuilder::AttachOnce(object, "StateLooks");
    object.Find<StateLooks>()->Load(attributes);
}

bool IsStructural(XmlElement const& element, std::string_view word)
{
    return word == "name" || word == "style" || word == "with" || word == "field" || (word == "layout" && element.Tag == "Include");
}

bool Apply(XmlAttribute const& attribute, SceneObject& object, Placement& placement, std::span<MemberAccess const> records)
{
    auto const& [name, value] = attribute;
    // Counts as taken here; AttachStateLooks gathers these attributes later, from all sources
    // together.
    if (StateLooks::IsLook(name))
        return true;
    if (Placement::IsReserved(name))
        return placement.Take(name, value);
    // Records opened by the element's own field get the first try, then the components and the
    // object; placement is offered what is left.
    return std::ranges::any_of(records, [&](auto const& record) { return record.TrySet(name, value); })
        || ApplyAttribute(object, name, value) || placement.Take(name, value);
}

}

SceneObject& LayoutBuilder::Build(std::string_view path, SceneObject* parent)
{
    auto const& root = RootOf(path);
    auto const name = root.ValueOf("name");
    auto& object = *SceneObject::Create(std::string(name.empty() ? path.substr(path.rfind('/') + 1) : name), parent);
    // Destroys the half-built tree when a step below throws.
    Finally undo([&object] { object.Destroy(); });
    LayoutBuilder(nullptr).BuildElement(root, object);
    undo.Dismiss();
    return object;
}

void LayoutBuilder::Forget(std::string_view path)
{
    Singleton<ParsedLayouts>().Roots.erase(std::string(path));
}

void LayoutBuilder::BuildElement(XmlElement const& element, SceneObject& object)
{
    AttachComponents(element, object, Depth());
    // Runs once the named components are attached, because a companion is left out when the object
    // already has it.
    At(element, [&] { SceneBuilder::AttachCompanions(object); });

    Placement placement;
    Populate(element, object, placement);
    At(element, [&] { AttachStateLooks(element, object, Depth()); });
    placement.ApplyTo(object);
    SceneBuilder::SetActive(object, placement.IsActive());

    // Children fill these references through their fields, so the check has to wait until Populate
    // has built them.
    for (auto const& component : object.Components())
    {
        if (auto const unbound = MemberAccess(*component).FindUnbound())
            element.Fail(fmt::format("no element is bound to {}", *unbound));
    }
}

void LayoutBuilder::BuildChildren(XmlElement const& element, SceneObject& parent)
{
    for (auto const& child : element.Children)
    {
        // The first Slot reached takes the children of the Include; IsUsed is set before they are
        // built, so further Slots stay empty. The outer builder makes them, so their fields are
        // looked up in its scopes, and a Slot among them refers to the outer builder's own
        // filling.
        if (child.Tag != "Slot")
            BuildElement(child, *SceneObject::Create(NameFor(child), &parent));
        else if (m_filling && !std::exchange(m_filling->IsUsed, true))
            m_filling->Outer.BuildChildren(m_filling->Include, parent);
    }
}

void LayoutBuilder::Populate(XmlElement const& element, SceneObject& object, Placement& placement)
{
    auto const outerScopes = static_cast<ptrdiff_t>(m_scopes.size());
    auto const outerVectors = m_openVectors.size();
    // Fields are bound in order, and one that opens a record serves those after it: if m_tabs is a
    // vector of records, "m_tabs Title" appends a record and then binds its Title.
    for (auto const field : SplitWords(element.ValueOf("field")))
        At(element, [&] { BindField(field, object); });
    // A copy, because m_scopes goes on growing. The components are then pushed in reverse, so that
    // a search from the back meets the first one first.
    std::vector const records(m_scopes.begin() + outerScopes, m_scopes.end());
    for (auto const& component : object.Components() | std::views::reverse)
        m_scopes.emplace_back(*component);

    Filling filling{element, *this};
    // The included root goes first, so that member values set by the Include's own attributes
    // below replace those from the layout.
    if (element.Tag == "Include")
        LayoutBuilder(&filling).Populate(IncludedBy(element, Depth()), object, placement);
    ApplyAttributes(element, object, placement, records);
    // Still unused for an ordinary element and for an included layout without a Slot; the children
    // then go directly under the object.
    if (!filling.IsUsed)
        BuildChildren(element, object);

    // Siblings must not find this element's components or records.
    m_scopes.erase(m_scopes.begin() + outerScopes, m_scopes.end());
    m_openVectors.resize(outerVectors);
}

void LayoutBuilder::ApplyAttributes(
    XmlElement const& element, SceneObject& object, Placement& placement, std::span<MemberAccess const> records) const
{
    for (auto const* const source : StyleSheet::Get().Cascade(element))
    {
        placement.NextSource();
        for (auto const& attribute : source->Attributes)
        {
            auto const origin = [&] { return source == &element ? "" : fmt::format(" of style {}", source->ValueOf("name")); };
            try
            {
                if (!IsStructural(element, attribute.Name) && !Apply(attribute, object, placement, records))
                    element.Fail(fmt::format("nothing takes the attribute {}{}", attribute.Name, origin()));
            }
            catch (LayoutError const&)
            {
                throw;
            }
            catch (std::exception const& error)
            {
                element.Fail(fmt::format("{}=\"{}\"{}: {}", attribute.Name, attribute.Value, origin(), error.what()));
            }
        }
    }
}

void LayoutBuilder::BindField(std::string_view path, SceneObject& object)
{
    auto member = Resolve(path, object);
    // A vector named without an index gets a new last element: three elements with the field
    // m_tabs fill 0, 1 and 2 of an empty one.
    if (member.IsVector())
        member = Enter(member, std::nullopt);
    if (member.IsRecord())
        return m_scopes.push_back(member);

    if (!member.IsReference())
        throw InvalidOperation(fmt::format("{} is a value, not a reference", path));
    if (member.IsBound())
        throw InvalidOperation(fmt::format("{} is bound twice", path));
    auto const bind = [&](auto const& component) { return member.Bind(*component); };
    if (!std::ranges::any_of(object.Components(), bind) && !member.Bind(object))
        throw InvalidOperation(fmt::format("has no component of the type of {}", path));
}

// A path is "m_title", "m_group.Title" or "m_tabs[2].Title".
MemberAccess LayoutBuilder::Resolve(std::string_view path, SceneObject& object)
{
    std::optional<MemberAccess> member;
    for (auto const step : Split(path, '.'))
    {
        auto const bracket = step.find('[');
        auto const name = step.substr(0, bracket);
        member = member ? member->Member(name) : FindInScopes(name, object);
        if (!member)
            throw InvalidOperation(fmt::format("no enclosing component has a member {}", path));
        if (bracket == std::string_view::npos)
            continue;
        // In "m_tabs[2]" the bracket is at 6 and the size is 9, which leaves one character, "2".
        // In "m_tabs[" the count wraps round and substr yields an empty text; the test for the
        // closing bracket rejects such a step.
        auto const index = ParseNumber<uint8_t>(step.substr(bracket + 1, step.size() - bracket - 2));
        if (!index || !step.ends_with(']') || !member->IsVector())
            throw InvalidOperation(fmt::format("{} is not an element of a vector", step));
        member = Enter(*member, *index);
    }
    return *member;
}

// The element's own components come last, so that a root can bind itself.
std::optional<MemberAccess> LayoutBuilder::FindInScopes(std::string_view name, SceneObject& object) const
{
    for (auto const& scope : m_scopes | std::views::reverse)
    {
        // A value cannot be bound, so the search passes over it and goes on outwards. The
        // element's own components are not filtered this way, which lets BindField report that the
        // member is a value.
        if (auto const member = scope.Member(name); member && !member->IsValue())
            return member;
    }
    for (auto const& component : object.Components())
    {
        if (auto const member = MemberAccess(*component).Member(name))
            return member;
    }
    return std::nullopt;
}

// An element of a vector, or a new last one.
MemberAccess LayoutBuilder::Enter(MemberAccess const& vector, std::optional<size_t> index)
{
    auto const position = index.value_or(vector.Count());
    // m_scopes refers to the open records, and growing their vector could move them. Inside a
    // record of m_tabs, m_tabs[0] can still be reached, while a bare m_tabs would append and
    // therefore throws.
    if (position >= vector.Count() && std::ranges::find(m_openVectors, vector.Address()) != m_openVectors.end())
        throw InvalidOperation("a vector cannot grow inside one of its own records");
    auto const element = vector.Element(position);
    if (element.IsRecord())
        m_openVectors.push_back(vector.Address());
    return element;
}

}
