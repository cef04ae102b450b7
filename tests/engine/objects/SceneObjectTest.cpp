#include "engine/objects/SceneObject.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/tasks/Combinators.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>

namespace Trellis::Testing
{

namespace
{

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> events;

std::string TakeEvents()
{
    return fmt::format("{}", fmt::join(std::exchange(events, {}), " "));
}

class HookRecorder : public Component
{
public:
    std::map<std::string, std::function<void()>> Actions;
    Vec2 SizeAtCreation;

private:
    void Note(std::string const& hook)
    {
        events.push_back(fmt::format("{}:{}", Node().Name(), hook));
        if (auto const action = Actions.find(hook); action != Actions.end())
            action->second();
    }

    void OnCreated() override
    {
        SizeAtCreation = Node().Size();
        Note("created");
    }

    void OnEnabled() override { Note("enabled"); }
    void Start() override { Note("start"); }
    void Update() override { Note("update"); }
    void LateUpdate() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
};

TRELLIS_COMPONENT(HookRecorder);

class SceneObjectTest : public testing::Test
{
protected:
    SceneObjectTest()
    {
        events.clear();
        DefineLayout("Family", R"(
            <HookRecorder name="a" with="Column" width="300">
              <HookRecorder name="b" height="40"/>
              <HookRecorder name="c" height="50" active="false"/>
            </HookRecorder>)");
        m_a = Instantiate("Family");
        m_b = m_a->Child("b");
        m_c = m_a->Child("c");
        m_creation = TakeEvents();
    }

    static void On(Ref<SceneObject> const& object, std::string const& hook, std::function<void()> action)
    {
        object->Find<HookRecorder>()->Actions[hook] = std::move(action);
    }

    Ref<SceneObject> m_a;
    Ref<SceneObject> m_b;
    Ref<SceneObject> m_c;
    std::string m_creation;
};

TEST_F(SceneObjectTest, HooksComeInOrderWithChildrenFirst)
{
    EXPECT_EQ(m_creation, "b:created a:created b:enabled a:enabled");
    EXPECT_EQ(m_b->Find<HookRecorder>()->SizeAtCreation, (Vec2{300, 40}));
    StepFrames();
    EXPECT_EQ(TakeEvents(), "b:start a:start b:update a:update b:late a:late");

    m_c->SetActive(true);
    EXPECT_EQ(TakeEvents(), "c:created c:enabled");
    EXPECT_EQ(m_c->Find<HookRecorder>()->SizeAtCreation, (Vec2{300, 50}));

    m_a->SetActive(false);
    StepFrames();
    EXPECT_EQ(TakeEvents(), "b:disabled c:disabled a:disabled");

    m_a->SetActive(true);
    m_b->Find<HookRecorder>()->SetEnabled(false);
    StepFrames();
    EXPECT_EQ(TakeEvents(), "b:enabled c:enabled a:enabled b:disabled c:start c:update a:update c:late a:late");

    m_a->Destroy();
    StepFrames();
    EXPECT_EQ(TakeEvents(), "b:destroyed c:disabled c:destroyed a:disabled a:destroyed");
}

TEST_F(SceneObjectTest, AnObjectMadeLateInAFrameStartsBeforeThatFrameIsDrawn)
{
    On(m_a, "late", [this] { m_c->SetActive(true); });
    StepFrames();
    EXPECT_THAT(TakeEvents(), testing::EndsWith("a:late c:created c:enabled c:start"));
}

TEST_F(SceneObjectTest, HooksMayDestroyAndFailWithoutDisturbingTheOthers)
{
    LogCapture const log;
    On(m_c, "created", [this] { m_c->Destroy(); });
    m_c->SetActive(true);
    EXPECT_EQ(TakeEvents(), "c:created c:destroyed");

    On(m_b, "start", [] { throw std::runtime_error("no luck"); });
    On(m_b, "update", [this] { m_a->Destroy(); });
    StepFrames(2);
    EXPECT_EQ(TakeEvents(), "b:start a:start b:update b:disabled b:destroyed a:disabled a:destroyed");
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("no luck")));
}

TEST_F(SceneObjectTest, NobodySeesAHalfDeadTree)
{
    auto const holder = SceneObject::Create("holder");
    m_a->SetParent(holder.Get());
    auto const registration = m_b->DestroyToken().Register(
        [&]
        {
            EXPECT_FALSE(m_a || m_b || m_c);
            EXPECT_THAT(holder->Children(), IsEmpty());
            events.emplace_back("cancelled");
        });
    m_a->Destroy();
    EXPECT_EQ(TakeEvents(), "cancelled b:disabled b:destroyed c:destroyed a:disabled a:destroyed");
}

TEST_F(SceneObjectTest, MovingFollowsTheNewParentsActivityAndRefusesCircles)
{
    m_b->SetParent(m_c.Get());
    EXPECT_EQ(TakeEvents(), "b:disabled");
    EXPECT_EQ(m_a->Child("c/b"), m_b);
    EXPECT_THROW(m_a->SetParent(m_b.Get()), InvalidOperation);

    m_b->SetParent(m_a.Get());
    EXPECT_EQ(TakeEvents(), "b:enabled");
    EXPECT_EQ(m_b->SiblingIndex(), 1);
    m_b->SetSiblingIndex(0);
    EXPECT_EQ(m_c->SiblingIndex(), 1);
}

TEST_F(SceneObjectTest, ALiftedRowKeepsItsPlaceOnTheScreen)
{
    m_a->SetScale({2, 2});
    m_a->SetAnchoredPosition({100, -30});
    auto const overlay = SceneObject::Create("overlay");
    overlay->SetScale({0.5f, 0.5f});
    overlay->SetSizeDelta({1000, 1000});
    auto const before = m_b->WorldRect();

    m_b->SetParentKeepingWorldPose(overlay.Get());
    StepFrames();
    EXPECT_EQ(m_b->WorldRect(), before);
    EXPECT_EQ(m_b->Scale(), (Vec2{4, 4}));
}

enum class Wait
{
    Frame,
    Delay,
    DelayWithToken,
    Source,
    SourceWithToken,
    OwnedPresenter,
    AllOfTwo,
    Forever,
};

class FetchingPresenter : public Object
{
public:
    Task<> FetchAsync(TaskSource<> answer)
    {
        co_await answer.Get();
        m_rows.push_back(1);
    }

private:
    std::vector<int> m_rows;
};

class WaitingScreen : public Component
{
public:
    Task<> RunAsync(Wait wait, TaskSource<> answer, std::shared_ptr<int> witness)
    {
        m_label = SceneObject::Create("label", &Node());
        co_await WaitAsync(wait, answer);
        m_notes.emplace_back("its own memory is still there");
        m_label->SetName("done");
        ++*witness;
    }

private:
    Task<> WaitAsync(Wait wait, TaskSource<> answer)
    {
        switch (wait)
        {
        case Wait::Frame: return Frame::Next();
        case Wait::Delay: return Delay(0.1);
        case Wait::DelayWithToken: return Delay(100, DestroyToken());
        case Wait::Source: return answer.Get();
        case Wait::SourceWithToken: return TaskSource<>().Get(DestroyToken());
        case Wait::OwnedPresenter: return m_presenter->FetchAsync(answer);
        case Wait::AllOfTwo:
        {
            std::vector<Task<>> both;
            both.push_back(answer.Get());
            both.push_back(Delay(0.1));
            return WhenAll(std::move(both));
        }
        case Wait::Forever: break;
        }
        return TaskSource<>().Get();
    }

    Owned<FetchingPresenter> m_presenter = Make<FetchingPresenter>();
    Ref<SceneObject> m_label;
    std::vector<std::string> m_notes;
};

// The sanitizers judge here too: freed memory at once, the wait that never ends when the process does.
TEST(DestroyedObject, ItsCoroutineEndsSilentlyWhateverItWaitedFor)
{
    using Ending = std::function<void(SceneObject&)>;
    for (auto const& end :
        {Ending([](SceneObject& screen) { screen.Destroy(); }), Ending([](SceneObject& screen) { screen.Parent()->Destroy(); }),
            Ending([](SceneObject& screen) { screen.Parent()->DestroyChildren(); })})
    {
        for (auto wait = 0; wait <= static_cast<int>(Wait::Forever); ++wait)
        {
            SCOPED_TRACE(wait);
            LogCapture const log;
            TaskSource<> const answer;
            auto const witness = std::make_shared<int>(0);
            auto const screen = SceneObject::Create("screen", SceneObject::Create("root").Get());
            Trellis::Run(screen->Add<WaitingScreen>()->RunAsync(static_cast<Wait>(wait), answer, witness));

            end(*screen);
            StepFrames(2);
            answer.TrySetResult();
            StepSeconds(0.2);
            EXPECT_EQ(*witness, 0);
            EXPECT_EQ(witness.use_count(), static_cast<Wait>(wait) == Wait::Forever ? 2 : 1);
            EXPECT_THAT(log.Lines(), IsEmpty());
        }
    }
}

TEST(DestroyedObject, AComponentGoesAloneAndLeavesItsObject)
{
    auto const screen = SceneObject::Create("screen");
    auto const component = screen->Add<WaitingScreen>();
    auto const task = component->RunAsync(Wait::SourceWithToken, {}, std::make_shared<int>());
    component->Destroy();
    EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
    EXPECT_FALSE(screen->Find<WaitingScreen>());
    EXPECT_TRUE(screen->Child("label"));
}

}

}
