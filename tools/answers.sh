#!/usr/bin/env bash
# Looks in the whole program, as ./test has built it, for calls that can fail and whose answer nobody reads. .clang-tidy
# names those of the libraries; our own are [[nodiscard]], which the compiler heeds.
set -eo pipefail
cd "$(dirname "$0")/.."
here=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' build/CMakeCache.txt)
rooms='core\|effects\|figures\|games\|main\|pages\|platform\|shell'
mkdir -p build/answers
# Clang can't read the other compiler's common headers. Each source names its own.
sed 's/-Winvalid-pch -include [^ ]*//' build/compile_commands.json >build/answers/compile_commands.json
# Several sources at once, as they are built: that takes a sixth of the time.
sed -n "s#^ *\"file\": \"\($here/\(build/\)*\($rooms\)/.*\)\",*\$#\1#p" build/compile_commands.json |
    grep -v '/qrc_\|/cmake_pch' |
    xargs -d '\n' -P "$(nproc)" -n 1 clang-tidy -p build/answers --quiet --extra-arg=-w \
        --checks='-*,bugprone-unused-return-value'
