#include "foundation/enums/IconTypeExtensions.h"

#include "engine/drawing/SpriteAtlas.h"

namespace Plumvine
{

std::string_view SpriteName(Icon32Type type)
{
    switch (type)
    {
    case Icon32Type::NONE: break;
    case Icon32Type::AD: return "icAD32 copy";
    case Icon32Type::ALERT: return "icAlert32";
    case Icon32Type::PIN: return "icArrow32_Pos";
    case Icon32Type::ARROW_RIGHT: return "icArrow32_Side";
    case Icon32Type::ARROW_DOWN: return "icArrow32_Under";
    case Icon32Type::CHECK: return "icCheck32";
    case Icon32Type::CHOICE_LINK: return "icChoiceLink32";
    case Icon32Type::COIN: return "icCoin32";
    case Icon32Type::COLOR: return "icColors32";
    case Icon32Type::COMMENT: return "icComment32";
    case Icon32Type::COMMON_TICKET: return "icComTicket32";
    case Icon32Type::CUSTOM_SAVE: return "icCustomSave32";
    case Icon32Type::DELAY: return "icDelay32";
    case Icon32Type::DELETE: return "icDelete32";
    case Icon32Type::DISLIKE: return "icDislike32";
    case Icon32Type::PROHIBITION: return "icHiatus32";
    case Icon32Type::INFORMATION: return "icInfo32";
    case Icon32Type::LIKE: return "icLike32";
    case Icon32Type::LOCK: return "icLock32";
    case Icon32Type::MENU: return "icMenu32";
    case Icon32Type::MINUS: return "icMinus32";
    case Icon32Type::MOVE_VERTICAL: return "icMove32";
    case Icon32Type::MOVE_HORIZONTAL: return "icMoveRL32";
    case Icon32Type::TWO_TICKETS: return "icMultiTicket32";
    case Icon32Type::NAME: return "icName32";
    case Icon32Type::PLUS: return "icPlus32";
    case Icon32Type::PREMIUM: return "icPremium32";
    case Icon32Type::PRO_WRITER: return "icPremiumWriter32";
    case Icon32Type::REPLY: return "icReply32";
    case Icon32Type::REPORT: return "icDeclaration32";
    case Icon32Type::SEARCH: return "icSearch32";
    case Icon32Type::SETTINGS: return "icSetting32";
    case Icon32Type::STAR: return "icStar32";
    case Icon32Type::TICKET: return "icTicket32";
    case Icon32Type::TIME: return "icTime32";
    case Icon32Type::VIEW: return "icView32";
    case Icon32Type::FAST_SPEED: return "icViewFast32";
    case Icon32Type::WRITE: return "icWrite32";
    case Icon32Type::WRITER: return "icWriter32";
    case Icon32Type::ZOOM_OUT: return "icZoomOut32";
    }
    return {};
}

std::shared_ptr<Sprite> IconTypeExtensions::Sprite(Icon32Type type, SpriteAtlas const* atlas)
{
    auto const name = SpriteName(type);
    return atlas && !name.empty() ? atlas->GetSprite(name) : nullptr;
}

}
