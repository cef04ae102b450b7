#include "core/App.h"

#include "engine/base/Shutdown.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Corvelle
{

namespace
{

struct INamed
{
    virtual ~INamed() = default;
    std::string Name;
};

struct Shop : Object, INamed
{
    explicit Shop(std::string name, std::vector<std::string>* retired = nullptr)
        : Retired(retired)
    {
        Name = std::move(name);
    }

    void OnRetired() override
    {
        if (Retired)
            Retired->push_back(Name + (App::Get<Shop>("a") ? " sees a" : ""));
    }

    std::vector<std::string>* Retired;
};

}

TEST(App, FindsByRegisteredTypeItsBasesAndTag)
{
    App::Register<INamed>(Make<Shop>("first"));
    App::Register(Make<Shop>("second"));
    App::Register(Make<Shop>("tagged"), "tag");
    App::Register(std::string("1.2"), "tag");

    EXPECT_EQ(App::Get<INamed>()->Name, "first");
    EXPECT_EQ(App::Get<Shop>()->Name, "second");
    EXPECT_EQ(App::Get<INamed>("tag")->Name, "tagged");
    EXPECT_EQ(*App::Get<std::string>("tag"), "1.2");
    EXPECT_FALSE(App::Get<INamed>("Tag"));
    EXPECT_FALSE(App::Get<int>("tag"));

    App::Unregister<INamed>();
    EXPECT_EQ(App::Get<INamed>()->Name, "second");
}

TEST(App, RefusesADuplicateOnlyWhileTheFirstIsAlive)
{
    Testing::LogCapture const log;
    auto first = Make<Shop>("first");
    App::Register<INamed>(Ref<Shop>(first));
    App::Register<INamed>(Make<Shop>("refused"));
    EXPECT_EQ(App::Get<INamed>()->Name, "first");

    first.Reset();
    App::Register<INamed>(Make<Shop>("next"));
    EXPECT_EQ(App::Get<INamed>()->Name, "next");
    EXPECT_THAT(log.Lines(), testing::ElementsAre("INamed 타입에 대한 서비스를 중복 등록할 수 없습니다."));
}

TEST(App, ShutdownRetiresTheNewestFirst)
{
    std::vector<std::string> retired;
    App::Register(7);
    for (auto const* const name : {"a", "b", "c"})
        App::Register(Make<Shop>(name, &retired), name);
    App::Unregister<int>();

    Shutdown();

    EXPECT_THAT(retired, testing::ElementsAre("c sees a", "b sees a", "a"));
    EXPECT_FALSE(App::Get<Shop>("a"));
}

}
