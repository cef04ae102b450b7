#pragma once

#include "engine/base/Enum.h"

namespace Trellis
{

// The keys that edit and navigate. Characters come as text, and letters as keys only for their shortcuts.
TRELLIS_ENUM(Key, int, Escape, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, A, C, V, X);

struct KeyEvent
{
    Key Code = Key::Escape;
    bool Shift = false;
    bool Control = false;
    bool IsRepeat = false;
};

}
