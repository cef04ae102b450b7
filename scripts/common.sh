# What all commands share. Sourcing it moves to the root of the project.
set -euo pipefail

caller_folder=$PWD
cd "$(dirname "${BASH_SOURCE[0]}")/.."

fail() {
    printf '%s\n' "$@" >&2
    exit 1
}

# install_packages [LIST]
install_packages() {
    local list=${1:-scripts/packages.txt}
    command -v dpkg-query >/dev/null || fail "This is not a Debian system. The packages to install are listed in $list."

    local package missing=() as_root=()
    while read -r package; do
        [[ $(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null) == installed* ]] || missing+=("$package")
    done < <(grep -vE '^(#|$)' "$list")
    ((${#missing[@]})) || return 0

    local advice=("These packages are missing and could not be installed:" "  ${missing[*]}" "Install them as root with apt-get, then try again.")
    if ((EUID != 0)); then
        command -v sudo >/dev/null || fail "${advice[@]}"
        as_root=(sudo)
    fi
    echo "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -qq || fail "${advice[@]}"
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null ||
        fail "${advice[@]}"
}

# build PRESET [TARGET...]; PLUMVINE_JOBS limits the number of processes.
build() {
    local preset=$1
    shift
    install_packages
    [[ -f build/$preset/build.ninja ]] || cmake --preset "$preset" >/dev/null
    ninja -C "build/$preset" -j "$jobs" "$@" >&2
}

jobs=${PLUMVINE_JOBS:-$(nproc)}
export ASAN_SYMBOLIZER_PATH=${ASAN_SYMBOLIZER_PATH:-/usr/bin/llvm-symbolizer-19}
export UBSAN_OPTIONS=${UBSAN_OPTIONS:-print_stacktrace=1}
