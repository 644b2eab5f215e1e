#!/usr/bin/env bash
# Installs the missing packages and builds. Sourced by ./run, ./test and .ci/run, from the project's folder.
set -euo pipefail

# What a command (./run, ./test or .ci/run) needs from packages.txt and this computer doesn't have.
missing_packages() {
    dpkg-query -W -f '${db:Status-Status}|${Package}\n' | awk -F ' *[|] *' -v "command=$1" '
        NR == FNR { if ($1 == "installed") there[$2]; next }
        /^# only for/ && !index($0, command) { exit }
        /^(#|$)/ { next }
        { for (i = 1; i <= NF; ++i) if ($i in there) next; print $1 }' - packages.txt
}

# Debian's desktops bring sudo, but who gave root a password may not use it.
may_use_sudo() {
    command -v sudo >/dev/null &&
        { sudo -n true 2>/dev/null || sudo -vp "Your password, to install missing packages: "; }
}

# Only this runs as root, and in one go: su asks for the password each time.
as_root() {
    if [ "$(id -u)" -eq 0 ]; then
        "$@"
    elif may_use_sudo; then
        sudo "$@"
    elif [ -t 0 ]; then
        echo "Only root may install them: please type root's password. Ravelin itself runs without it." >&2
        su -l -s /bin/bash -c '"$@"' root -- bash "$@"
    else
        echo "Only root may install them, and there is no terminal to ask for the password: start this in one." >&2
        return 1
    fi
}

# apt-get, once no other program is at the packages: a new desktop looks for updates in its first minutes.
patient_apt() {
    local errors is_waiting=
    until errors=$(apt-get "$@" 2>&1 >&3); do
        if [[ $errors != *"Could not get lock"* ]]; then
            echo "$errors" >&2
            return 1
        fi
        [ -n "$is_waiting" ] || echo "Another program is installing packages: waiting for it." >&2
        is_waiting=yes
        sleep 2
    done
} 3>&1

# Never removes a package for a new one.
add_packages() {
    export LC_ALL=C DEBIAN_FRONTEND=noninteractive
    local plan package removed count
    plan_for() { apt-get install -s --no-install-recommends "$@"; }
    patient_apt update -qq || true # somebody's broken source need not be one of ours
    plan=$(plan_for "$@") || { echo "$plan" >&2; return 1; }
    if grep -q '^Remv ' <<<"$plan"; then
        for package; do
            removed=$(plan_for "$package" | sed -n 's/^Remv \([^ ]*\).*/\1/p')
            [ -z "$removed" ] || echo "$package can't be installed beside ${removed//$'\n'/ }" >&2
        done
        echo "Nothing was installed or removed." >&2
        return 1
    fi
    count=$(grep -c '^Inst ' <<<"$plan")
    echo "Installing $count packages. This takes about $((count / 100 + 1)) min, once." >&2
    patient_apt install -y -qq --no-install-recommends --no-remove -o APT::Status-Fd=1 "$@"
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
    local missing
    mapfile -t missing < <(missing_packages "$1")
    [ ${#missing[@]} -gt 0 ] || return 0
    echo "Looking for packages that are missing here ..."
    as_root bash -c "$(declare -f patient_apt add_packages); add_packages \"\$@\"" bash "${missing[@]}" | show_progress
}

# The folder's path for CMake. Where it has characters as in "the band's laser", Ninja forgets what it has built, and in
# "laser [1]" CMake finds no sources: there a link leads to the folder, which knows it wherever it is moved.
plain_path() {
    local link=${XDG_CACHE_HOME:-~/.cache}/ravelin/folder-$(stat -c %i .)
    if [[ $PWD != *["\"'&\$#:;<>|*?\\^\`[]"]* ]]; then
        link=$PWD
    elif [ ! "$link" -ef . ]; then
        mkdir -p "${link%/*}"
        ln -sfnT "$PWD" "$link"
    fi
    echo "$link"
}

# Builds a target of CMake, with the tests ON or OFF.
build() {
    local here home cache=build/CMakeCache.txt
    here=$(plain_path)
    home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' $cache 2>/dev/null) || true
    # A folder that was moved or copied would build what lies at its old place.
    if [ ! -f build/build.ninja ] || [ ! "$home" -ef . ]; then
        # Files of a clock that was ahead seem to come from the future: CMake would start over and over.
        find . -name .git -prune -o -path ./build -prune -o -newermt now -exec touch {} +
        cmake --fresh -S "$here" -B "$here/build" -G Ninja -DBUILD_TESTING="$2"
    elif ! grep -qxF "CMAKE_CACHEFILE_DIR:INTERNAL=$here/build" $cache ||
        ! grep -q "^BUILD_TESTING:BOOL=$2" $cache; then
        cmake -S "$here" -B "$here/build" -DBUILD_TESTING="$2"
    fi
    cmake --build build --target "$1"
}

# What compilers say of it is hard to find among the rest.
report_full_disk() {
    df --output=avail,target build "${TMPDIR:-/tmp}" | awk '
        $1 < 10000 { sub(/^ *[0-9]+ /, ""); print "The disk is full: " $0; exit }'
}

# Gets a target of CMake ready to run: "program", or "all" with the tests.
prepare() {
    mkdir -p build
    # Who may open it can hold it, and nobody would build here any more.
    (umask 077 && touch build/.lock)
    (
        trap '[ $? -eq 0 ] || report_full_disk' EXIT
        flock -n 9 || { echo "This folder is being built already: waiting for it."; flock 9; }
        # Once ./test has built some, the tests stay on in this folder.
        if [ "$1" = all ] || compgen -G "build/tests/test_*" >/dev/null; then
            install_packages ./test 9>&-
            build "$1" ON 9>&-
        else
            install_packages ./run 9>&-
            build "$1" OFF 9>&-
        fi
    ) 9>build/.lock
}
