#!/usr/bin/env bash
# Names every global type of the program that a second file defines again, every name that a file keeps to itself
# while another one of its room has it, too (both may be compiled as one), and the includes by which the core's folders
# run in a circle. Fails if there is any.
set -euo pipefail
cd "$1"
folders=(platform core effects figures games shell pages main tests tools benchmarks)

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
            if (line ~ /^(platform|core|effects|figures|games|shell|pages|main)\/|\/support\//)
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

# A file for each step of the first circle: one of the steps has to go.
circles() {
    local core=core/zqCore/src uses
    uses=$({ find $core -name '*.h'; grep -rn '^#include "' $core; } | awk -F'[":]' -v core=$core/ '
        function folder(file) { sub(core, "", file); return sub(/\/.*/, "", file) ? file : "zqCore" }
        NF == 1 { name = $1; sub(/.*\//, "", name); folders[name] = folder($1); next }
        $4 in folders && folders[$4] != folder($1) { print folder($1), folders[$4], $1 ":" $2 }')
    cut -d' ' -f1-2 <<<"$uses" | LC_ALL=C tsort 2>&1 >/dev/null | awk '
        NR == FNR { loops += /loop/; isInCircle[$2] = isInCircle[$2] || loops == 1; next }
        isInCircle[$1] && isInCircle[$2] && !isTold[$1, $2]++ {
            print $3 ": " $1 " uses " $2 ", which leads back to " $1 "."
            circles = 1
        }
        END { exit circles }' - <(echo "$uses")
}

isClean=true
types || isClean=false
fileLocals || isClean=false
circles || isClean=false
$isClean
