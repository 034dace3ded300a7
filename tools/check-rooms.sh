#!/usr/bin/env bash
# Names every file that includes a header of a room which its own room does not use (see CMakeLists.txt), and every file
# of the game and the engine that includes one of the kit.
set -eu
cd "$(dirname "$0")/.."

sources() { grep -ro '^#include "[^"]*"' --include='*.h' --include='*.cpp' engine game kit tests tools; }
rooms() { tr '\n' ' ' < <(cat CMakeLists.txt kit/Rooms.cmake) | grep -o ' room([^)]*' | sed 's/ room(//; s/ TESTS_.*//'; }

awk '
  function roomOf(path) {
    while (sub("/[^/]*$", "", path)) if (path in reach) return path
    return ""
  }
  FNR == NR {
    reach[$1] = " " $1 " "
    for (i = 3; i <= NF; ++i) reach[$1] = reach[$1] reach[$i]
    next
  }
  {
    split($0, part, /:#include "|"/)
    from = roomOf(part[1]); to = roomOf(part[2])
    if (part[1] ~ /^(tests\/)?(engine|game)\// && part[2] ~ /^(tests\/)?kit\//) { print part[1] " includes " part[2]; bad = 1 }
    if (from && to && !index(reach[from], " " to " ")) { print part[1] " includes " part[2]; bad = 1 }
  }
  END { exit bad }
' <(rooms) <(sources)
