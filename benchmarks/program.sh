#!/usr/bin/env bash
# Measures the whole program in a virtual display of its own: its start, its memory, its load while a visualizer
# plays, and how it opens its pages. Processor time counts what the program did itself, however busy the machine is.
# Build it first: ninja -C build program firstpicture
cd "$(dirname "$0")/.." || exit 1
program=${1:-build/bin/Ravelin}
runs=${2:-5}
settle_seconds=8 # the logo plays, pictures of the content are drawn
load_seconds=10

work=$(mktemp -d)
mkfifo "$work/display"
Xvfb -displayfd 3 -screen 0 1280x800x24 3>"$work/display" 2>/dev/null &
xvfb=$!
trap 'kill $pid $xvfb 2>/dev/null; wait 2>/dev/null; rm -rf "$work"' EXIT
read -r display <"$work/display"
export DISPLAY=:$display XDG_DATA_HOME=$work/data XDG_CONFIG_HOME=$work/config XDG_CACHE_HOME=$work/cache

# Processor time in ms of a process or, from its task folder, of one thread.
cpu_ms() {
    local fields
    fields=$(sed 's/.*) //' "/proc/$1/stat")
    set -- $fields
    echo $(((${12} + ${13}) * 1000 / $(getconf CLK_TCK)))
}

start() {
    "$program" >"$work/log" 2>&1 &
    pid=$!
    # xdotool's own waiting looks only twice a second.
    for _ in $(seq 1000); do
        window=$(xdotool search --onlyvisible --pid $pid --name Ravelin 2>/dev/null | head -1)
        [ -z "$window" ] || break
        sleep 0.01
    done
    [ -n "$window" ] || { echo "No window came up:"; tail "$work/log"; exit 1; }
}

for run in $(seq "$runs"); do
    echo "start to the first picture: $("${program%/*}/firstpicture" "$program") ms"
done
start
echo "until its window was there the main thread worked $(cpu_ms $pid/task/$pid) ms"

sleep $settle_seconds
echo "memory of its own: $(awk '/RssAnon/ {print int($2 / 1024)}' /proc/$pid/status) MiB"

# A hidden window draws no preview; the show goes on.
load() {
    local before
    before=$(cpu_ms $pid)
    sleep $load_seconds
    echo "$1: $((($(cpu_ms $pid) - before) / (10 * load_seconds))) % of a core"
}
load "load with the preview"
xdotool windowunmap "$window"
load "load without its drawing"
xdotool windowmap "$window"
sleep 1

# Clicks into the list of pages, from top to bottom. What the preview takes meanwhile is measured before and left out.
main_us() { awk '{print int($1 / 1000)}' "/proc/$pid/task/$pid/schedstat"; }
slowest=0
for row in $(seq 0 19); do
    xdotool mousemove --window "$window" 300 $((64 + 32 * row))
    sleep 0.3
    before=$(main_us)
    sleep 0.2
    clicked=$(main_us)
    xdotool click 1
    sleep 0.2
    took=$((($(main_us) - 2 * clicked + before) / 1000))
    [ $took -le $slowest ] || { slowest=$took; slowest_row=$((row + 1)); }
done
echo "first opening of a page: the main thread worked at most $slowest ms, for number $slowest_row of the list"
