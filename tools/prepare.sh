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

install_packages() {
    [ $# -gt 0 ] || return 0
    echo "Installing: $*"
    as_root nice env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >/dev/null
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
    if [ ${#to_build[@]} -gt 0 ] || [ ${#to_run[@]} -gt 0 ]; then as_root apt-get update -qq; fi
    install_packages "${to_build[@]}"
    install_packages "${to_run[@]}" &
    build "$1"
    wait $!
}
