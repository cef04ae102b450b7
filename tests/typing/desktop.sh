# A throwaway desktop with its own display, session bus and home folder. Sourcing this starts it; it ends with the shell.

desk=$(mktemp -d)
groups=()

# start COMMAND...: in a process group of its own, whose id is left in $started.
start() {
    setsid "$@" >>"${output:-$desk/log}" 2>>"$desk/log" &
    started=$!
    groups+=("$started")
    disown
}

stop_desktop() {
    local group
    for group in "${groups[@]}"; do kill -CONT -- "-$group" 2>/dev/null && kill -- "-$group" 2>/dev/null || true; done
    sleep 0.5
    rm -rf "$desk"
}

# await CONDITION: false when it has not come true within half a minute.
await() {
    local deadline=$((SECONDS + 30))
    until eval "$1" >/dev/null 2>&1; do
        ((SECONDS < deadline)) || return 1
        sleep 0.1
    done
}

require() {
    await "$1" || { echo "Gave up waiting for: $1" && cat "$desk/log" && exit 1; } >&2
}

has_input_method() {
    dbus-send --session --print-reply --dest=org.freedesktop.DBus / org.freedesktop.DBus.GetNameOwner string:org.freedesktop.portal.IBus
}

# With Hangul as its language, and all other settings as installed.
start_input_method() {
    if [[ $method == ibus ]]; then
        dconf write /desktop/ibus/general/preload-engines "['hangul']"
        start ibus-daemon --xim --replace
        require '[[ $(ibus engine) == hangul ]]'
    else
        mkdir -p "$HOME/.config/fcitx5"
        printf '%s\n' '[Groups/0]' Name=Default 'Default Layout=us' DefaultIM=hangul '[Groups/0/Items/0]' Name=keyboard-us \
            '[Groups/0/Items/1]' Name=hangul '[GroupOrder]' 0=Default >"$HOME/.config/fcitx5/profile"
        start fcitx5
    fi
    input_method=$started
    require has_input_method
}

trap stop_desktop EXIT
trap 'exit 130' INT TERM HUP

unset WAYLAND_DISPLAY XAUTHORITY IBUS_ADDRESS XMODIFIERS {SDL,GTK,QT}_IM_MODULE SDL_VIDEODRIVER XDG_{CONFIG,DATA,CACHE,STATE}_HOME LC_ALL
export HOME=$desk/home XDG_RUNTIME_DIR=$desk/run DBUS_SESSION_BUS_ADDRESS=unix:path=$desk/run/bus LANG=C.UTF-8 NO_AT_BRIDGE=1 GIO_USE_VFS=local
[[ $method == none ]] || export XMODIFIERS=@im=${method%5}
mkdir -m 700 "$HOME" "$XDG_RUNTIME_DIR"

start Xvfb -displayfd 3 -screen 0 1024x640x24 -nolisten tcp -noreset 3>"$desk/display"
require '[[ -s $desk/display ]]'
export DISPLAY=:$(<"$desk/display")
start dbus-daemon --session --nofork --address="$DBUS_SESSION_BUS_ADDRESS"
start openbox
require '[[ -S $desk/run/bus ]] && xprop -root _NET_SUPPORTING_WM_CHECK | grep "window id"'
