# Sourced by ./run and ./test: tells how they are used, installs what a bare Debian lacks, then builds.
case "${1:-}" in -h | --help | [!-]*)
  sed -n '/^set/q; s/^# //p' "$0"
  [[ "$1" = -* ]] && exit || exit 2
esac

packages=(g++ cmake ninja-build ccache mold pkg-config
  libsdl2-dev libepoxy-dev libegl1 libgles2 libgl1-mesa-dri libfreetype-dev libsdl2-image-dev libsdl2-mixer-dev
  libcurl4-openssl-dev libsimdjson-dev libzip-dev libavformat-dev libavcodec-dev libswscale-dev libswresample-dev
  liblua5.4-dev libssl-dev libglm-dev libfmt-dev
  fonts-quicksand fonts-dejavu-core fonts-noto-cjk fonts-noto-color-emoji)

# install_missing MORE PACKAGES. On other systems CMake says what is missing.
install_missing() {
  command -v dpkg-query >/dev/null || return 0
  local missing=()
  for package in "${packages[@]}" "$@"; do
    [ "$(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return
  echo "Installing: ${missing[*]}"
  local root=()
  [ "$(id -u)" -eq 0 ] || root=(sudo)
  "${root[@]}" apt-get update -q &&
    DEBIAN_FRONTEND=noninteractive "${root[@]}" apt-get install -q -y --no-install-recommends "${missing[@]}" ||
    echo "They could not be installed. What it can't be built without is named next." >&2
}

# build FOLDER TARGETS -- CMAKE OPTIONS
build() {
  local folder=build/$1 targets=() anew=() from
  shift
  while [ $# -gt 0 ] && [ "$1" != -- ]; do targets+=("$1"); shift; done
  [ $# -gt 0 ] && shift
  from=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null) || true
  [ -z "$from" ] || [ "$from" -ef . ] || anew=(--fresh)  # it was moved or copied since
  # What was unpacked with the time of another zone may be from the future, and ninja would never have done with it.
  : >"$folder.log"
  find . \( -path ./build -o -path ./.git \) -prune -o -newer "$folder.log" -exec touch {} + || true
  # Where the home can't be written to, the compiler cache would fail every file.
  [ -w ~ ] || export CCACHE_DIR="${CCACHE_DIR:-$PWD/build/ccache}"
  cmake "${anew[@]}" -S . -B "$folder" -G Ninja "$@" >"$folder.log" 2>&1 || { cat "$folder.log"; return 1; }
  ninja -C "$folder" "${targets[@]}"
}

cd "$(dirname "${BASH_SOURCE[0]}")/.."
if [[ "$PWD" = *[][\#\$\"\;:\<\>\|\\]* ]]; then
  echo "CMake can't build in a folder with one of [ ] # \$ \" ; : < > | \\ in its path: $PWD" >&2
  exit 1
fi
mkdir -p build
