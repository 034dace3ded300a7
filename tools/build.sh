# Shared by ./play and ./test: installs the packages that are missing, then configures and builds.
# Usage: source tools/build.sh; build DIRECTORY BUILD_TYPE [TARGET...]
# Developers' tools need more: install_packages [PACKAGE...]

fail() {
  echo "$1" >&2
  exit 1
}

install_packages() {
  command -v dpkg-query >/dev/null || fail "Tolvarine builds on Debian 12: this system has no dpkg."
  local wanted missing
  wanted=$({ grep -v '^#' packages.txt; printf '%s\n' "$@"; } | sed '/^$/d' | sort)
  missing=$(comm -23 <(echo "$wanted") <(dpkg-query -W -f '${db:Status-Abbrev} ${binary:Package}\n' | sed -n 's/^ii *\([^: ]*\).*/\1/p' | sort -u))
  [ -z "$missing" ] && return
  echo "Installing" $missing
  local root=()
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "Please install as root: apt-get install $(echo $missing)"
    root=(sudo)
  fi
  "${root[@]}" apt-get update -qq || fail "The package lists could not be read: is this machine online?"
  "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null ||
    fail "These packages could not be installed: $(echo $missing)"
}

build() {
  local directory=$1 type=$2
  shift 2
  install_packages
  if [ ! -f "$directory/build.ninja" ]; then
    local messages
    messages=$(mktemp)
    cmake -S . -B "$directory" -G Ninja -DCMAKE_BUILD_TYPE="$type" >"$messages" 2>&1 || {
      cat "$messages" >&2
      rm -rf "$directory" "$messages"
      fail "The build could not be set up: see the messages above."
    }
    rm -f "$messages"
  fi
  cmake --build "$directory" -- --quiet "$@" || fail "The program could not be built: see the messages above."
}
