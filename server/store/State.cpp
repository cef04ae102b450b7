/*
 * Finds users, and loads, saves and edits the state as JSON. Set takes the first step of a path to
 * choose a member of State, then has Changed put the value into that member's JSON and send it
 * through its type and back, which shows up what the type does not know. The member is assigned
 * only after that succeeds, so a failing Set leaves the state as it was.
 */
#include "server/store/State.h"

#include "engine/base/Ascii.h"
#include "engine/json/Serialize.h"

#include <fmt/format.h>

namespace Plumvine::Server
{

namespace
{

User* FindUserBy(State& state, std::string User::* member, std::string_view text)
{
    for (auto& [id, user] : state.Users)
    {
        // Without the first test an empty text would find a user whose member is empty.
        if (!text.empty() && EqualsIgnoringCase(user.*member, text))
            return &user;
    }
    return nullptr;
}

// Maps and lists may gain an entry. A member that reading drops again was misspelt.
Json Changed(Json document, std::string const& path, Json const& value, std::function<Json(Json const&)> const& readAndWrite)
{
    try
    {
        Json::json_pointer const pointer(path);
        // The empty pointer means the whole section and has no parent to look for.
        if (!document.contains(pointer.empty() ? pointer : pointer.parent_pointer()))
            throw JsonError("there is no such place", path);
        // The library would fill a list up to any index.
        if (!document.contains(pointer) && !document[pointer.parent_pointer()].is_object() && pointer.back() != "-")
            throw JsonError("there is no such entry", path);
        document[pointer] = value;
        auto changed = readAndWrite(document);
        // The step "-" names the place after a list's last entry, so it is never found afterwards
        // and has to be excepted.
        if (!value.is_null() && !path.ends_with("/-") && !changed.contains(pointer))
            throw JsonError("there is no such member", path);
        return changed;
    }
    catch (Json::exception const&)
    {
        throw JsonError("the path does not fit", path);
    }
}

}

User* State::FindUserByEmail(std::string_view email)
{
    return FindUserBy(*this, &User::Email, email);
}

User* State::FindUserByNickname(std::string_view nickname)
{
    return FindUserBy(*this, &User::Nickname, nickname);
}

State State::FromSaved(Json const& saved)
{
    if (!FindMember(saved, "settings"))
        throw JsonError("this is no state of the server");
    return FromJson<State>(saved);
}

Json State::ToSaved() const
{
    return ToJson(*this);
}

void State::Set(std::string_view path, Json const& value)
{
    auto steps = Split(path, '/');
    if (steps.size() < 2 || !steps[0].empty())
        throw JsonError("a path starts with \"/\"");
    auto const section = steps[1];
    // If nobody has that email, the step stays as it is and counts as an id.
    if (auto const* const user = section == "users" && steps.size() > 2 ? FindUserByEmail(steps[2]) : nullptr)
        steps[2] = user->Id;
    // From "/novels/7/title" this leaves "/7/title". From "/settings" it leaves an empty path, so
    // the whole section is replaced.
    steps.erase(steps.begin() + 1);
    auto const inner = fmt::to_string(fmt::join(steps, "/"));

    // Only the section that changes goes through JSON: the scripts would take long.
    bool isFound = false;
    ForEachMember<State>(
        [&]<class T>(std::string_view name, T State::* member)
        {
            if (!EqualsIgnoringCase(name, section))
                return;
            auto const readAndWrite = [](Json const& json) { return ToJson(FromJson<T>(json)); };
            this->*member = FromJson<T>(Changed(ToJson(this->*member), inner, value, readAndWrite));
            isFound = true;
        });
    if (!isFound)
        throw JsonError("there is no such section", std::string(section));
}

}
