#!/usr/bin/env bash
# Names every global type of the program that a second file defines again, and every name that a file keeps to itself
# while another one of its room has it, too: both may be compiled as one. Fails if there is any.
set -euo pipefail
cd "$1"
folders=(platform core app apps games main tests tools benchmarks)

# The names of these kinds, as "scope|name|signature|file:line|kind type".
names() {
    find "${folders[@]}" -name '*.cpp' -o -name '*.h' | sort |
        ctags -L - --sort=no --language-force=C++ --kinds-C++="$1" --fields=+S -x \
            --_xformat='%{scopeKind}:%{scope}|%N|%{signature}|%F:%n|%K %{typeref}'
}

# Each folder of tests and tools is a program of its own, on top of what all share.
types() {
    names cgsu | awk -F'|' '
        /__anon/ || /^(function|class|struct):/ { next }
        {
            scope = $1
            sub(/^[a-z]*:/, "", scope)
            name = (scope == "" ? "" : scope "::") $2
            program = file = line = $4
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
}

# Functions with other parameters may share a name, and so may two names for the same type.
fileLocals() {
    { grep -rc "UNITY_BUILD OFF" --include=CMakeLists.txt "${folders[@]}" || true; names cgsutvf; } | awk -F'|' '
        /CMakeLists.txt:/ {
            room = $0
            sub(/\/CMakeLists.txt:.*/, "", room)
            isRoom[room] = 1
            isApart[room] = !/:0$/
            next
        }
        $1 !~ /^(namespace:__anon[^:]*|:)$/ || $2 ~ /^(__anon|operator|main$)/ { next }
        {
            parameters = $3; file = room = $4
            gsub(/ [A-Za-z_0-9]+,/, ",", parameters)
            sub(/ [A-Za-z_0-9]+\)/, ")", parameters)
            sub(/:.*/, "", file)
            do
                sub(/\/[^\/]*$/, "", room)
            while (!isRoom[room] && room ~ /\//)
            if (isApart[room])
                next
            key = room " " $2
            for (i = 0; i < count[key]; ++i) {
                isOverload = parameters ~ /^\(/ && signatures[key, i] ~ /^\(/ && parameters != signatures[key, i]
                isSameType = $5 ~ /^typedef/ && $5 == types[key, i]
                if (files[key, i] != file && !isOverload && !isSameType) {
                    print $4 ": " $2 " stands in " lines[key, i] ", too. Both may be compiled as one: rename it."
                    clashes = 1
                }
            }
            files[key, i] = file; lines[key, i] = $4; signatures[key, i] = parameters
            types[key, i] = $5; ++count[key]
        }
        END { exit clashes }'
}

isClean=true
types || isClean=false
fileLocals || isClean=false
$isClean
