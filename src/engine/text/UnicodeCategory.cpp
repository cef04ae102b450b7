/*
 * Asks HarfBuzz for the general category of a character.
 */
#include "engine/text/UnicodeCategory.h"

#include <hb.h>

namespace Trellis
{

// The cast below needs equal numbering; this checks one member.
static_assert(static_cast<int>(UnicodeCategory::SpaceSeparator) == HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR);

UnicodeCategory CategoryOf(char32_t character)
{
    return static_cast<UnicodeCategory>(hb_unicode_general_category(hb_unicode_funcs_get_default(), character));
}

}
