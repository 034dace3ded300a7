# Shared by ./play, ./serve, ./package and ./test: installs the packages that are missing, then configures and builds.
# Usage: source tools/build.sh; install_packages SECTION... [-- PACKAGE...]; build DIRECTORY BUILD_TYPE [TARGET...]

fail() {
  echo "$1" >&2
  exit 1
}

trap 'echo; echo "Stopped. The same command goes on where it was." >&2; exit 130' INT

# The sections of packages.txt that are asked for, and more packages by name.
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
  local root=()
  if [ "$(id -u)" != 0 ]; then
    { command -v sudo && sudo -v; } >/dev/null ||
      fail "You may not install packages here. Somebody who may should type: apt-get install $missing"
    root=(sudo)
  fi
  echo "Installing $missing"
  "${root[@]}" apt-get update -qq --error-on=any >/dev/null 2>&1 ||
    fail "The package lists could not be read: is this machine online? \"apt-get update\" tells more."
  "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null ||
    fail "These packages could not be installed: $missing"
}

# Tells how far a build is: in one line of a terminal, in a log at every tenth. What went wrong is shown as it is.
show_progress() {
  local line percent told=0
  while IFS= read -r line; do
    case "$line" in
      "@"*)
        percent=${line#@}
        percent=$((${percent%%%*}))
        if [ -t 1 ]; then
          printf '\rBuilding: %d %%\033[K' "$percent"
        elif [ $((percent / 10)) -gt $((told / 10)) ]; then
          echo "Building: $percent %"
        fi
        told=$percent
        ;;
      "ninja: "*) ;;
      *) echo "$line" ;;
    esac
  done
  if [ -t 1 ]; then printf '\r\033[K'; fi
}

build() {
  local directory=$1 type=$2 messages
  shift 2
  messages=$(mktemp)
  # Packages may have come since the last time, and with them rooms.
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
  (set -o pipefail; NINJA_STATUS="@%p " ninja -C "$directory" "$@" 2>&1 | show_progress) ||
    fail "The program could not be built: see the messages above."
}
