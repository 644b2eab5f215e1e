#!/usr/bin/env bash
# Looks at the format of all sources, then runs clang-tidy on the program's that changed since a commit: the last but
# one, unless another is named.
cd "$(dirname "$0")/.." || exit 1
git ls-files -z '*.cpp' '*.h' | xargs -0 -P "$(nproc)" -n 50 clang-format --dry-run --Werror || exit 1
# Each source by itself, with the headers that it names: the build compiles several at once, after common headers.
cmake -B build/tidy -G Ninja -DCMAKE_UNITY_BUILD=OFF -DCMAKE_DISABLE_PRECOMPILE_HEADERS=ON >/dev/null
git diff -z --name-only --diff-filter=d "${1:-HEAD~1}" -- {app,apps,core,games,main,platform}/'*.cpp' |
    xargs -0 -r -P "$(nproc)" -n 1 clang-tidy -p build/tidy --quiet
