#!/usr/bin/env bash
# Installs the missing packages and builds. Sourced by ./run and ./test, from the project's folder.
set -euo pipefail

as_root() {
    if [ "$(id -u)" -eq 0 ]; then "$@"; else sudo "$@"; fi
}

# The packages of a part of packages.txt, chosen by a command for sed, that aren't installed.
missing_packages() {
    comm -23 <(sed -n "$1" packages.txt | sed -e 's/#.*//' -e '/^\s*$/d' | sort -u) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u)
}

# Says from apt's reports how far it is: in one line of a terminal, elsewhere in a line now and then.
show_progress() {
    local report step last=
    while read -r report; do
        [[ $report =~ ^(dl|pm)status:.*:([0-9]+)(\.[0-9]+)?: ]] || continue
        step="$([ "${BASH_REMATCH[1]}" = dl ] && echo Loading || echo Installing) ${BASH_REMATCH[2]} %"
        [ "$step" != "$last" ] || continue
        last=$step
        if [ -t 1 ]; then printf '\r%-20s' "$step"; elif [[ $step =~ 0\ %$ ]]; then echo "$step"; fi
    done
    [ ! -t 1 ] || echo
}

install_packages() {
    [ $# -gt 0 ] || return 0
    as_root nice env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
        -o APT::Status-Fd=1 "$@" | show_progress
}

# With all that the packages need themselves.
announce_packages() {
    local count
    count=$(apt-get install -s --no-install-recommends "$@" | grep -c '^Inst ') || true
    echo "Installing $count packages. This takes about $((count / 100 + 1)) min, once."
}

build() {
    [ -f build/build.ninja ] || cmake -B build -G Ninja
    cmake --build build --target "$1"
}

# What only the running program needs is installed while the compilers work.
prepare() {
    local to_build to_run
    mapfile -t to_build < <(missing_packages '1,/^# only to run it/p')
    mapfile -t to_run < <(missing_packages '/^# only to run it/,$p')
    if [ ${#to_build[@]} -gt 0 ] || [ ${#to_run[@]} -gt 0 ]; then
        echo "Looking for packages that are missing here ..."
        as_root apt-get update -qq
        announce_packages "${to_build[@]}" "${to_run[@]}"
    fi
    install_packages "${to_build[@]}"
    install_packages "${to_run[@]}" >/dev/null & # the compilers have the screen
    build "$1"
    wait $!
}
