#!/usr/bin/env bash
# Installs the missing packages and builds. Sourced by ./run and ./test, from the project's folder.
set -euo pipefail

as_root() {
    if [ "$(id -u)" -eq 0 ]; then "$@"; else sudo "$@"; fi
}

install_packages() {
    local wanted missing
    wanted=$(sed -e 's/#.*//' -e '/^\s*$/d' packages.txt)
    missing=$(comm -23 <(sort -u <<<"$wanted") \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u))
    [ -n "$missing" ] || return 0
    echo "Installing: $(echo $missing)"
    as_root apt-get update -qq
    # shellcheck disable=SC2086
    as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

build() {
    [ -f build/build.ninja ] || cmake -B build -G Ninja
    cmake --build build --target "$1"
}

install_packages
