#include "tools/programs/wander/RestlessUser.h"

#include "engine/input/Input.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Platform.h"
#include "server/seed/Seed.h"
#include "tools/journey/Target.h"

#include <numeric>

namespace Plumvine
{

using namespace Journeys;

namespace
{

void Click(Vec2 point)
{
    Input::PointerDown(point);
    Input::PointerUp(point);
}

std::string Repeated(std::string_view text, int times)
{
    std::string all;
    while (times-- > 0)
        all += text;
    return all;
}

std::vector<std::string> Texts()
{
    return {"비가 그친 뒤", "서윤", "기사", "3", "10", "999999999999", "-1", " ", "plum", "😀👨‍👩‍👧❤️1️⃣",
        "<color=red>빨강</color><size=300>", "{0} {1:N0} %s \\ \"", "첫 줄\n둘째 줄\t끝", "ㅎㅏㄴ", "someone@example.com",
        Server::SamplePassword(), Repeated("아주 긴 문장이에요. ", 120), Repeated("W", 600)};
}

}

RestlessUser::RestlessUser(Journey& journey, LocalApp& app, unsigned seed, bool isStormy)
    : m_journey(journey)
    , m_app(app)
    , m_random(seed)
    , m_isStormy(isStormy)
{
}

std::string RestlessUser::Act()
{
    struct Habit
    {
        int Weight;
        std::string (RestlessUser::*Do)();
    };
    auto const isEditing = static_cast<bool>(Input::Selected());
    std::array const habits{Habit{100, &RestlessUser::Tap}, Habit{16, &RestlessUser::TapTwice}, Habit{6, &RestlessUser::TapTwoThings},
        Habit{3, &RestlessUser::TapAndBack}, Habit{7, &RestlessUser::Back}, Habit{4, &RestlessUser::LongPress},
        Habit{14, &RestlessUser::Drag}, Habit{8, &RestlessUser::TurnWheel}, Habit{isEditing ? 200 : 0, &RestlessUser::Type},
        Habit{isEditing ? 80 : 0, &RestlessUser::PressKey}, Habit{4, &RestlessUser::Wait}, Habit{1, &RestlessUser::LookAway},
        Habit{m_isStormy ? 12 : 3, &RestlessUser::SpoilNextRequest}};

    if (m_isStormy)
        ChangeTheWeather();
    auto rest = Below(std::accumulate(habits.begin(), habits.end(), 0, [](int sum, Habit const& habit) { return sum + habit.Weight; }));
    auto const habit = std::ranges::find_if(habits, [&](Habit const& each) { return (rest -= each.Weight) < 0; });
    auto description = (this->*habit->Do)();
    m_journey.StepFrame();
    if (!m_isStormy)
        m_journey.Settle();
    if (Below(3) > 0)
        m_journey.PassSeconds(0.2);
    return description;
}

bool RestlessUser::TryEverything(std::function<bool()> const& hadEffect)
{
    auto const works = [&]
    {
        m_journey.PassSeconds(1);
        return hadEffect();
    };
    Back();
    return works()
        || std::ranges::any_of(ShownControls(),
            [&](auto const& control)
            {
                auto const point = control ? TouchPoint(*control) : std::nullopt;
                if (point)
                    Click(*point);
                return point && works();
            });
}

std::string RestlessUser::Tap()
{
    auto const spot = PickSpot();
    Click(spot.Point);
    return "tap " + spot.Name;
}

std::string RestlessUser::TapTwice()
{
    auto const spot = PickSpot();
    Click(spot.Point);
    Click(spot.Point);
    return "tap twice " + spot.Name;
}

std::string RestlessUser::TapTwoThings()
{
    auto const first = Tap();
    return first + ", " + Tap();
}

std::string RestlessUser::TapAndBack()
{
    auto const first = Tap();
    return first + ", " + Back();
}

std::string RestlessUser::Back()
{
    Input::PressBack();
    return "back";
}

// Half of the time it goes on into a drag, as for moving a row.
std::string RestlessUser::LongPress()
{
    auto const spot = PickSpot();
    Input::PointerDown(spot.Point);
    m_journey.PassSeconds(0.8);
    auto const end = Below(2) == 0 ? spot.Point : PickPoint();
    Input::PointerMove(end);
    m_journey.PassSeconds(0.2);
    Input::PointerUp(end);
    return "hold " + spot.Name;
}

std::string RestlessUser::Drag()
{
    constexpr int frames = 5;
    auto const start = Below(2) == 0 ? PickSpot().Point : PickPoint();
    auto const end = PickPoint();
    Input::PointerDown(start);
    for (int frame = 1; frame <= frames; ++frame)
    {
        m_journey.PassSeconds(Journey::frameSeconds);
        Input::PointerMove(start + (end - start) * (static_cast<float>(frame) / frames));
    }
    if (Below(10) == 0)
        Input::CancelPointer();
    else
        Input::PointerUp(end);
    return fmt::format("drag from {} {} to {} {}", start.X, start.Y, end.X, end.Y);
}

std::string RestlessUser::TurnWheel()
{
    auto const notches = Below(24) - 16;
    Input::Scroll(PickPoint(), {0, static_cast<float>(notches)});
    return fmt::format("scroll {}", -notches);
}

std::string RestlessUser::Type()
{
    if (Below(10) == 0)
    {
        Input::Compose("한");
        return "compose";
    }
    auto const texts = Texts();
    auto const index = Below(texts.size());
    Input::TypeText(texts[static_cast<size_t>(index)]);
    return fmt::format("type text {}", index);
}

std::string RestlessUser::PressKey()
{
    constexpr auto keys = std::to_array<KeyEvent>({{Key::Enter}, {Key::Enter}, {Key::Enter}, {.Code = Key::Enter, .Control = true},
        {Key::Backspace}, {Key::Tab}, {Key::Escape}, {Key::Home}, {.Code = Key::Left, .Shift = true}, {.Code = Key::A, .Control = true},
        {.Code = Key::X, .Control = true}, {.Code = Key::V, .Control = true}});
    auto const key = keys.at(static_cast<size_t>(Below(keys.size())));
    Input::PressKey(key);
    return "key " + ToString(key.Code);
}

std::string RestlessUser::Wait()
{
    m_journey.PassSeconds(1 + Below(3));
    return "wait";
}

std::string RestlessUser::LookAway()
{
    for (auto const isAway : {true, false})
    {
        Platform::Get().SetFocus(!isAway);
        Platform::Get().SetPaused(isAway);
        m_journey.PassSeconds(Journey::frameSeconds);
    }
    return "pause and resume";
}

std::string RestlessUser::SpoilNextRequest()
{
    if (Below(3) == 0)
    {
        // A read whose connection breaks is sent again up to three times.
        constexpr std::array deliveries{Server::Delivery::Nothing, Server::Delivery::Half, Server::Delivery::HalfWithoutLength};
        auto const losses = m_isStormy ? 1 + Below(4) : 1;
        auto const delivery = m_isStormy ? deliveries.at(static_cast<size_t>(Below(deliveries.size()))) : Server::Delivery::Nothing;
        for (int loss = 0; loss < losses; ++loss)
            m_app.LoseNextReply(LocalApp::anyRequest, delivery);
        return fmt::format("{} replies are {}", losses, delivery == Server::Delivery::Nothing ? "lost" : "cut");
    }
    m_app.FailNext(LocalApp::anyRequest, ErrorCode::INVALID_PARAM);
    return "the next request fails";
}

void RestlessUser::ChangeTheWeather()
{
    constexpr std::array seconds{0.0, 0.1, 0.3, 1.0, 3.0, 9.0};
    m_app.Slowness().SetDelay(LocalApp::anyRequest, seconds.at(static_cast<size_t>(Below(seconds.size()))));
}

// Of two controls the one whose kind was picked less often, so that a long list does not hide the button beside it.
RestlessUser::Spot RestlessUser::PickSpot()
{
    auto controls = ShownControls();
    std::optional<Spot> best;
    for (int found = 0; found < 2 && !controls.empty();)
    {
        auto const place = controls.begin() + Below(controls.size());
        auto const control = *place;
        controls.erase(place);
        auto const point = TouchPoint(*control);
        if (!point)
            continue;
        ++found;
        auto name = fmt::format("{} {} {}", LocalApp::SceneName(), control->Parent() ? control->Parent()->Name() : "", control->Name());
        if (!best || m_timesPicked[name] < m_timesPicked[best->Name])
            best = Spot{*point, std::move(name)};
    }
    if (!best)
        return {PickPoint(), "anywhere"};
    ++m_timesPicked[best->Name];
    return *best;
}

Vec2 RestlessUser::PickPoint()
{
    auto const size = Platform::Get().ScreenSize();
    return {static_cast<float>(Below(static_cast<size_t>(size.Width))), static_cast<float>(Below(static_cast<size_t>(size.Height)))};
}

}
