#include "workshop/characters/parts/CharacterPartCategory.h"

namespace Plumvine::Workshop
{

// The two enumerations spell the one-piece differently, and everything else alike.

CharacterPartCategory ToCharacterPartCategory(PartsType type)
{
    switch (type)
    {
    case PartsType::Onepiece: return CharacterPartCategory::OnePiece;
    case PartsType::Necklace_P: return CharacterPartCategory::Necklace_C;
    default: return ParseEnum<CharacterPartCategory>(EnumName(type)).value_or(CharacterPartCategory::None);
    }
}

PartsType ToPartsType(CharacterPartCategory category)
{
    if (category == CharacterPartCategory::OnePiece)
        return PartsType::Onepiece;
    return ParseEnum<PartsType>(EnumName(category)).value_or(PartsType::None);
}

}
