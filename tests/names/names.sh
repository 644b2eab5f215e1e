#!/usr/bin/env bash
# Names every global type of the program that a second file defines again, and fails if there is one.
# Each folder of tests and tools is a program of its own, on top of what all share.
set -euo pipefail
cd "$1"

find platform core app apps games main tests tools benchmarks -name '*.cpp' -o -name '*.h' | sort |
    ctags -L - --sort=no --language-force=C++ --kinds-C++=cgsu -x --_xformat='%{scopeKind}:%{scope}::%N %F:%n' |
    awk '
        /__anon/ || /^(function|class|struct):/ { next }
        {
            name = $1; line = $2
            sub(/^[a-z]*:(::)?/, "", name)
            program = file = line
            sub(/:.*/, "", file)
            sub(/\/[^\/]*$/, "", program)
            if (line ~ /^(platform|core|app|apps|games|main)\/|\/support\//)
                program = "shared"
            for (i = 0; i < count[name]; ++i) {
                other = programs[name, i]
                if (files[name, i] != file && (program == "shared" || other == "shared" || program == other)) {
                    print line ": " name " stands in " lines[name, i] ", too. Put it into an anonymous namespace."
                    clashes = 1
                }
            }
            files[name, i] = file; lines[name, i] = line; programs[name, i] = program; ++count[name]
        }
        END { exit clashes }'
