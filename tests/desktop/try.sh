#!/usr/bin/env bash
# try.sh window|sound|keyring|ending PAD: uses the pad on a desktop of its own, and checks what happens.
set -euo pipefail
subject=$1
pad=$2
method=none
source "$(dirname "$0")/../typing/desktop.sh"
failures=0

# check NAME CONDITION
check() {
    if await "$2"; then
        echo "ok      $subject: $1"
    else
        echo "FAILED  $subject: $1: $2"
        failures=$((failures + 1))
    fi
}

open_pad() {
    local former=${pad_group:-}
    : >"$desk/pad"
    output=$desk/pad start "${@:-$pad}"
    pad_group=$started
    require '! kill -0 -- "-$former"' # Until then its window is found as well.
    require 'xdotool search --onlyvisible --name "Desktop pad"'
    window=$(xdotool search --onlyvisible --name 'Desktop pad')
}

has_ended() { ! kill -0 -- "-$pad_group"; }
close_window() { wmctrl -i -c "$window"; }

# place: of the window with its frame, and what the window manager makes of it.
place() { xdotool getwindowgeometry "$window" && xprop -id "$window" _NET_WM_STATE; }

# try_full_screen HOW: the window comes back from full screen as it was.
try_full_screen() {
    local former
    sleep 1
    former=$(place)
    xdotool key --window "$window" Escape
    check "full screen from a window $1" '[[ $(place) == *FULLSCREEN* ]] && xdotool getwindowgeometry "$window" | grep 1024x640'
    xdotool key --window "$window" Escape
    check 'it comes back as it was' '[[ $(place) == "$former" ]]'
}

try_window() {
    open_pad
    try_full_screen 'in its place'
    wmctrl -i -r "$window" -b add,maximized_vert,maximized_horz
    try_full_screen 'maximised'
    for _ in {1..200}; do "$pad" ask; done
    check 'it outlives those who ask for the clipboard and are gone before the answer' '! has_ended && grep refuses "$desk/log"'

    start xterm -geometry 200x60+0+0
    require 'xdotool search --onlyvisible --class xterm && [[ $(xdotool getactivewindow) != "$window" ]]'
    check 'a second start says that the app is open' '[[ $("$pad") == "open already" ]]'
    check 'it raises the first window' '[[ $(xdotool getactivewindow) == "$window" ]]'
    xdotool windowminimize --sync "$window"
    "$pad" >/dev/null
    check 'also a minimised one' 'xdotool search --onlyvisible --name "Desktop pad" && [[ $(xdotool getactivewindow) == "$window" ]]'
    kill -STOP -- "-$pad_group"
    check 'and does not wait for an app that hangs' 'timeout 5 "$pad"'
    kill -CONT -- "-$pad_group"
    kill -- "-$pad_group"
    check 'a start during the end of the first opens a window' 'open_pad'
}

start_sound_server() {
    start pulseaudio -n --daemonize=no --exit-idle-time=-1 --use-pid-file=no -L module-native-protocol-unix -L 'module-null-sink sink_name=ear'
    sound_server=$started
    require 'pactl info'
}

hears_music() { [[ $(timeout 1 parec -d ear.monitor --raw | tr -d '\0' | head -c 1000 | wc -c) == 1000 ]]; }

try_sound() {
    start_sound_server
    open_pad
    check 'music plays' hears_music
    kill -- "-$sound_server"
    require '! pactl info'
    start_sound_server
    check 'it plays again after a restart of the sound server' hears_music
    xdotool windowminimize --sync "$window"
    sleep 31
    check 'after half a minute of silence the sound card may rest' '[[ -z $(pactl list short sink-inputs) ]]'
    xdotool windowactivate --sync "$window"
    check 'and the music comes back' hears_music
    kill -STOP -- "-$sound_server"
    close_window
    check 'the app ends while the server hangs' has_ended
    kill -CONT -- "-$sound_server"

    kill -- "-$sound_server"
    require '! pactl info'
    open_pad
    sleep 1
    start_sound_server
    check 'without a server there is silence' '! hears_music'
    start xterm
    require '[[ $(xdotool getactivewindow) != "$window" ]]'
    xdotool windowactivate --sync "$window"
    check 'the next music finds a server that came later' hears_music
}

start_keyring() {
    start gnome-keyring-daemon --foreground --components=secrets
    keyring=$started
    require '! has_no_keyring' # A call would have the bus start a second one meanwhile.
}

# answer KEYS: to the question for the keyring's password.
answer() {
    require 'xdotool search --onlyvisible --class gcr-prompter'
    sleep 1
    "$@"
}
unlock() { xdotool type --delay 50 letmein && xdotool key Return; }
refuse() { xdotool key Escape; }

# use COMMAND ANSWER: a keyring that nobody has unlocked since the start of the session asks for its password.
use() {
    kill -- "-$keyring"
    require 'has_no_keyring'
    start_keyring
    : >"$desk/answer"
    output=$desk/answer start "$pad" "$1"
    answer "$2"
    require '[[ -s $desk/answer ]]'
}
has_no_keyring() {
    ! dbus-send --session --print-reply --dest=org.freedesktop.DBus / org.freedesktop.DBus.GetNameOwner string:org.freedesktop.secrets
}

try_keyring() {
    dbus-update-activation-environment DISPLAY HOME XDG_RUNTIME_DIR
    start bash -c 'printf letmein | gnome-keyring-daemon --unlock --foreground --components=secrets'
    keyring=$started
    check 'a password is kept' '[[ $("$pad" write) == written && $("$pad" read) == plum-vine1 ]]'
    use read unlock
    check 'it is read from a locked keyring' '[[ $(<"$desk/answer") == plum-vine1 ]]'
    use erase refuse
    check 'a keyring that stays locked erases nothing, and says so' '[[ $(<"$desk/answer") == refused ]]'
    use erase unlock
    check 'an unlocked one erases it' '[[ $(<"$desk/answer") == erased && $("$pad" read) == nothing ]]'
}

try_ending() {
    local signal
    for signal in HUP TERM; do
        open_pad
        kill -"$signal" -- "-$pad_group"
        check "SIG$signal" 'has_ended && grep saved "$desk/pad"'
    done

    open_pad xterm -e bash -c "'$pad' 2>&1 >'$desk/pad' | cat"
    xdotool windowkill "$(xdotool search --onlyvisible --class xterm)"
    check 'its terminal is closed' '! xdotool search --name "Desktop pad" && grep saved "$desk/pad"'

    open_pad
    xdotool windowclose "$window"
    check 'another program destroys its window' 'has_ended && grep saved "$desk/pad"'

    open_pad
    kill -KILL -- "-${groups[0]}"
    check 'its display is gone' 'has_ended && grep saved "$desk/pad"'
}

"try_$subject"
exit $failures
