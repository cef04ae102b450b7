# What all commands share. Sourcing it moves to the root of the project.
set -euo pipefail

caller_folder=$PWD
cd "$(dirname "${BASH_SOURCE[0]}")/.."

fail() {
    printf '%s\n' "$@" >&2
    exit 1
}

# Reads what apt-get prints, and tells how far it is: each package is fetched, unpacked and set up.
show_share_done() {
    awk '/newly installed/ { steps = 3 * ($1 + $3) }
        steps && /^(Get:|Unpacking |Setting up )/ { share = int(10 * ++done / steps) * 10 }
        share > shown { printf " %d %%", shown = share; fflush() }
        END { print "" }'
}

# install_packages [LIST]
install_packages() {
    local list=${1:-scripts/packages.txt}
    command -v dpkg-query >/dev/null || fail "This is not a Debian system. The packages to install are listed in $list."

    local missing as_root=()
    mapfile -t missing < <(grep -vE '^(#|$)' "$list" |
        grep -vxFf <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p'))
    ((${#missing[@]})) || return 0

    local advice=("These packages are missing and could not be installed:" "  ${missing[*]}" "Install them as root with apt-get, then try again.")
    if ((EUID != 0)); then
        command -v sudo >/dev/null || fail "${advice[@]}"
        as_root=(sudo)
    fi
    echo "Reading the lists of packages"
    "${as_root[@]}" apt-get update -qq || fail "${advice[@]}"
    echo "Installing ${missing[*]} and what they need"
    "${as_root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends "${missing[@]}" |
        show_share_done || fail "${advice[@]}"
}

# Files that are compiled together take half the time, but each change then takes twice as long. So a clone begins with such batches. All
# presets go on as it began, also when build/ is deleted, since that is what ccache holds. After that, PLUMVINE_UNITY counts for one run.
configure() {
    local preset=$1 usual=.cache/unity unity
    if [[ ! -f $usual ]]; then
        mkdir -p .cache
        { configured_mode "$preset"; configured_mode '*'; echo "${PLUMVINE_UNITY:-ON}"; } | sed -n 1p >$usual
    fi
    unity=${PLUMVINE_UNITY:-$(<$usual)}
    [[ ! -f build/$preset/build.ninja || $(configured_mode "$preset") != "$unity" ]] || return 0
    echo "Configuring the build" >&2
    cmake --preset "$preset" -D PLUMVINE_UNITY="$unity" >/dev/null
}

configured_mode() {
    sed -n 's/^PLUMVINE_UNITY:.*=//p' build/$1/CMakeCache.txt 2>/dev/null || true
}

# build PRESET [TARGET...]; PLUMVINE_JOBS limits the number of processes.
build() {
    local preset=$1
    shift
    install_packages
    configure "$preset"
    NINJA_STATUS='[%p] ' ninja -C "build/$preset" -j "$jobs" "$@" >&2
}

jobs=${PLUMVINE_JOBS:-$(nproc)}
export ASAN_SYMBOLIZER_PATH=${ASAN_SYMBOLIZER_PATH:-/usr/bin/llvm-symbolizer-19}
export UBSAN_OPTIONS=${UBSAN_OPTIONS:-print_stacktrace=1}
