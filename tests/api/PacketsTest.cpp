#include "api/comments/CommentPackets.h"
#include "api/wallet/WalletPackets.h"
#include "engine/json/Serialize.h"

#include <gmock/gmock.h>

namespace Plumvine::Network
{

TEST(Packets, GoByTheirWireNames)
{
    EXPECT_EQ(ToText(ToJson(ItemPacket{.ItemId = 3, .SalePer = 0.5})),
        R"({"itemId":3,"name":"","itemType":0,"count":0,"price":0.0,"priceUnit":0,"salePer":0.5})");
    EXPECT_EQ(ToText(ToJson(CommentLikeRequest{{7}, std::nullopt})), R"({"commentId":7,"isLiked":null})");
}

}
