# Shared by ./play, ./serve, ./package and ./test: installs the packages that are missing, then configures and builds.
# Usage: source tools/build.sh; install_packages SECTION... [-- PACKAGE...]; build DIRECTORY BUILD_TYPE [TARGET...]

fail() {
  echo "$1" >&2
  exit 1
}

stop() {
  echo
  echo "Stopped. The same command goes on where it was." >&2
  exit 130
}
trap stop INT

# Installs the missing packages of these sections of packages.txt, and further packages by name.
install_packages() {
  command -v dpkg-query >/dev/null || fail "Tolvarine builds on Debian 12: this system has no dpkg."
  local sections="" wanted missing
  while [ $# -gt 0 ] && [ "$1" != -- ]; do
    sections="$sections[$1]"
    shift
  done
  wanted=$({ awk -v wanted="$sections" '/^\[/ { inside = index(wanted, $0) } /^[a-z]/ && inside' packages.txt
             printf '%s\n' "${@:2}"; } | sed '/^$/d' | sort)
  missing=$(comm -23 <(echo "$wanted") <(dpkg-query -W -f '${db:Status-Abbrev} ${binary:Package}\n' | sed -n 's/^ii *\([^: ]*\).*/\1/p' | sort -u))
  [ -z "$missing" ] && return
  missing=$(echo $missing)
  echo "Installing $missing"
  local root=()
  if [ "$(id -u)" != 0 ]; then
    { command -v sudo && sudo true; } >/dev/null ||
      fail "You may not install packages here. Somebody who may should type: apt-get install $missing"
    root=(sudo)
  fi
  "${root[@]}" tools/install-packages $missing || {
    [ $? != 130 ] || stop  # sudo keeps Ctrl+C to itself
    exit 1
  }
}

# Shows the progress that it reads from lines like "@Building 45%": in one line of a terminal, or in a log at every
# tenth. Other lines are printed as they are, but messages of ninja itself only if they are errors.
show_progress() {
  local line told="" clear=""
  [ ! -t 1 ] || clear=$'\r\033[K'
  while IFS= read -r line; do
    if [[ $line =~ ^@([A-Z][a-z]+)\ +([0-9]+)% ]]; then
      line="${BASH_REMATCH[1]}: ${BASH_REMATCH[2]} %"
      if [ -n "$clear" ]; then
        printf '%s' "$clear$line"
      elif [ "${line%? %}" != "$told" ]; then
        echo "$line"
      fi
      told=${line%? %}
    elif [[ $line != "ninja: "* || $line =~ ^ninja:\ (error|fatal|.*interrupted) ]]; then
      echo "$clear$line"
    fi
  done
  printf '%s' "$clear"
}

build() {
  local directory=$1 type=$2 messages
  shift 2
  messages=$(mktemp)
  # Configures again after packages were installed, since some rooms are only built if their packages are there.
  if [ ! -f "$directory/build.ninja" ] || [ /var/lib/dpkg/status -nt "$directory/build.ninja" ]; then
    cmake -S . -B "$directory" -G Ninja -DCMAKE_BUILD_TYPE="$type"
  else
    ninja -C "$directory" build.ninja
  fi >"$messages" 2>&1 || {
    cat "$messages" >&2
    rm -f "$messages"
    fail "The build could not be set up: see the messages above."
  }
  rm -f "$messages"
  (set -o pipefail; NINJA_STATUS="@Building %p " ninja -C "$directory" "$@" 2>&1 | show_progress) ||
    fail "The program could not be built: see the messages above."
}
