#include "engine/json/Serialize.h"
#include "foundation/records/CharacterPacket.h"
#include "foundation/records/CommentPacket.h"
#include "foundation/records/NotificationSettingPacket.h"

#include <gmock/gmock.h>

using namespace Plumvine;

TEST(Records, GoByTheirWireNames)
{
    std::string const text = R"({"novelId":1,"charId":2,"name":"하루","nickname":"","genderType":2,)"
                             R"("partsList":[{"partsIdx":201,"colorIdx":-1,"mainColor":"FFFFFFFF","shadowColor":"000000FF"}],)"
                             R"("portraitUrl":"","createdAt":1700000000123})";
    auto const character = FromJson<CharacterPacket>(ParseJson(text));
    EXPECT_EQ(character.CreatedAt.Calendar().Year, 2023);
    EXPECT_EQ(ToText(ToJson(character)), text);
    EXPECT_THROW(FromJson<CharacterPacket>(ParseJson(R"({"createdAt":"2023-11-14"})")), JsonError);
}

TEST(Records, WithReplacesOnlyWhatIsGiven)
{
    CharacterPacket const character{.NovelId = 1, .Id = 2, .Name = "a", .Nickname = "b", .Parts = {{.PartIndex = 5}}, .PortraitUrl = "c"};
    auto expected = character;
    expected.Nickname = "";
    EXPECT_EQ(character.With({.Nickname = ""}), expected);

    EXPECT_EQ(NotificationSettingPacket::DEFAULT.With({.IsAllowNightReceive = true}),
        (NotificationSettingPacket{.IsAllowUpdateReceive = true, .IsAllowNightReceive = true}));
}

TEST(CommentPacket, AVoteReplacesTheOneBefore)
{
    auto comment = ModelBase::ToObject<CommentPacket>(ParseJson(R"({"likeCount":12,"dislikeCount":2,"isLiked":false})"));
    EXPECT_EQ(comment.ClientLiked(), false);
    EXPECT_FALSE(comment.IsBestComment());

    struct Step
    {
        std::optional<bool> Vote;
        int Likes, Dislikes;
    };
    for (auto const& [vote, likes, dislikes] : {Step{true, 13, 1}, {true, 13, 1}, {{}, 12, 1}, {false, 12, 2}, {{}, 12, 1}})
    {
        comment.SetClientLiked(vote);
        EXPECT_EQ(std::tuple(comment.ClientLiked(), comment.likeCount, comment.dislikeCount), std::tuple(vote, likes, dislikes));
    }
    EXPECT_TRUE(comment.IsBestComment());
}
