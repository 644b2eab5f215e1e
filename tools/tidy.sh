#!/usr/bin/env bash
# Looks at the format of all sources, then runs clang-tidy on the program's that changed since a commit: the last but
# one, unless another is named.
set -eo pipefail
cd "$(dirname "$0")/.."
since=${1:-HEAD~1}
# Each source by itself, with the headers that it names: the build compiles several at once, after common headers.
cmake -B build/tidy -G Ninja -DCMAKE_UNITY_BUILD=OFF -DCMAKE_DISABLE_PRECOMPILE_HEADERS=ON >/dev/null
git ls-files -z '*.cpp' '*.h' | xargs -0 -P "$(nproc)" -n 50 clang-format --dry-run --Werror
# Some sources include what Qt's moc makes of them. Asked for these files, Ninja would build whole libraries first.
ninja -C build/tidy -t targets rule CUSTOM_COMMAND | grep '\.moc$' |
    xargs ninja -C build/tidy -t commands -s | sh -e
if [ $# -eq 0 ] && ! git rev-parse --quiet --verify "$since" >/dev/null; then
    echo "This copy of the project has a single commit: clang-tidy looks at no source."
    exit
fi
git diff -z --name-only -M100% --diff-filter=dr "$since" -- {core,effects,figures,games,main,pages,platform,shell}/'*.cpp' |
    xargs -0 -r -P "$(nproc)" -n 1 clang-tidy -p build/tidy --quiet --extra-arg=-Wno-unknown-warning-option
