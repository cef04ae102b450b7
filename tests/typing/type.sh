#!/usr/bin/env bash
# type.sh ibus|fcitx5|none PAD: types into the typing pad with real keys, and checks what its three fields hold.
set -euo pipefail
method=$1
pad=$2
source "$(dirname "$0")/desktop.sh"

sentence='비가 그친 뒤, 3화.'
sentence_keys='qlrk rmcls enl, 3ghk.'
failures=0

keys() { xdotool key --delay 20 "$@"; }
text() { xdotool type --delay "${2:-20}" "$1"; }
fields() { tail -n 1 "$desk/fields" | cut -d ' ' -f 2-; }

# A click passes through the window manager, so keys could overtake it.
click() {
    xdotool mousemove --window "$window" $((WIDTH / 2)) $((HEIGHT * (2 * $1 - 1) / 8)) click 1
    require "tail -n 1 '$desk/fields' | grep '^$1 '"
}

# The layout has no dead key, and fcitx5 sets the layout anew whenever it likes.
add_dead_key() {
    xkbcomp -w 0 "$DISPLAY" - | sed 's/ grave,/ dead_acute,/' | xkbcomp -w 0 - "$DISPLAY"
}

start_again() {
    keys ctrl+Return
    require '[[ $(fields) == "[][][]" ]]'
}

# check NAME EXPECTED
check() {
    local expected=$2
    if await '[[ $(fields) == "$expected" ]]'; then
        echo "ok      $method: $1"
    else
        echo "FAILED  $method: $1: $(fields) instead of $expected"
        failures=$((failures + 1))
    fi
    start_again
}

# An input method starts in Latin, and needs a moment until it takes keys.
writes_hangul() {
    text 'rk.' && await '[[ $(fields) == *.* ]]'
    local -r written=$(fields)
    start_again
    [[ $written == '[가.][][]' ]] || { keys Hangul && false; }
}

# The open syllable is no part of the field's text, so a finished one shows that the pad has got so far.
open_syllable() {
    text 'rksk'
    require '[[ $(fields) == "[가][][]" ]]'
}

[[ $method == none ]] || start_input_method
output=$desk/fields start "$pad"
require '[[ -s $desk/fields ]] && xdotool search --onlyvisible --name "Typing pad"'
window=$(xdotool search --onlyvisible --name 'Typing pad')
eval "$(xdotool getwindowgeometry --shell "$window")"

text 'Rain, part 3.' 0
require '[[ $(fields) == *3.* ]]'
add_dead_key && keys dead_acute e Return x BackSpace
check 'Latin text' '[Rain, part 3.é\n][][]'
keys ctrl+1 ctrl+minus alt+a super+b x
check 'shortcuts are no letters' '[x][][]'
if [[ $method == none ]]; then
    setxkbmap de && keys at ISO_Level3_Shift+e
    check 'AltGr' '[@€][][]'
    exit $failures
fi

require writes_hangul
text "$sentence_keys" 150
check 'typed slowly' "[$sentence][][]"
text "$sentence_keys$sentence_keys$sentence_keys" 0
check 'typed fast' "[$sentence$sentence$sentence][][]"
text 'rkt' && keys BackSpace Return s k space BackSpace Left e k End period
check 'editing keys' '[가\n다나.][][]'
add_dead_key && keys r k dead_acute e
check 'a dead key in mid-syllable' '[가é][][]'
text $'rk\tsk\tplum-vine1' 0
check 'Tab in mid-syllable, and a password' '[가][나][plum-vine1]'
text 'rk' && click 2 && text 'sk' && click 3 && text 'a'
check 'a click in mid-syllable' '[가][나][a]'

open_syllable
xdotool windowminimize --sync "$window"
require '[[ $(fields) == "[가나][][]" ]]'
xdotool windowactivate --sync "$window" 2>/dev/null
text 'ek.'
check 'leaving the window in mid-syllable' '[가나다.][][]'

open_syllable
kill -STOP -- "-$input_method"
text "$sentence_keys$sentence_keys"
check 'the input method hangs' "[가나$sentence_keys$sentence_keys][][]"
kill -CONT -- "-$input_method"

require writes_hangul
open_syllable
kill -KILL -- "-$input_method"
require '! has_input_method'
text 'abc'
check 'the input method dies' '[가나abc][][]'

start_input_method
require writes_hangul
text "$sentence_keys"
check 'the input method starts after the app' "[$sentence][][]"
exit $failures
