# Sourced by ./run and ./test. Prints their usage, and contains the functions that install missing packages and build.
case "${1:-}" in -h | --help | [!-]*)
  sed -n '/^set/q; s/^# //p' "$0"
  [[ "$1" = -* ]] && exit || exit 2
esac

packages=(g++ cmake ninja-build ccache mold pkg-config
  libsdl2-dev libepoxy-dev libegl1 libgles2 libgl1-mesa-dri libfreetype-dev libsdl2-image-dev libsdl2-mixer-dev
  libcurl4-openssl-dev libsimdjson-dev libzip-dev libavformat-dev libavcodec-dev libswscale-dev libswresample-dev
  liblua5.4-dev libssl-dev libglm-dev libfmt-dev
  fonts-quicksand fonts-dejavu-core fonts-noto-cjk fonts-noto-color-emoji)

# install_missing [PACKAGE…]: installs missing Debian packages: those above, and the given ones. On other systems, CMake reports
# what is missing.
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
    echo "The packages could not be installed. If a required one is missing, the build will report it." >&2
}

# build FOLDER TARGET… [-- CMAKE_OPTION…]
build() {
  local folder=build/$1 targets=() fresh=() source
  shift
  while [ $# -gt 0 ] && [ "$1" != -- ]; do targets+=("$1"); shift; done
  [ $# -gt 0 ] && shift
  source=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null) || true
  [ -z "$source" ] || [ "$source" -ef . ] || fresh=(--fresh)  # the project folder was moved or copied
  # Unpacked files may have times in the future, for example from another time zone. Ninja would rebuild these every time.
  : >"$folder.log"
  find . \( -path ./build -o -path ./.git \) -prune -o -newer "$folder.log" -exec touch {} + || true
  # If the home folder is read-only, ccache would fail for every file.
  [ -w ~ ] || export CCACHE_DIR="${CCACHE_DIR:-$PWD/build/ccache}"
  cmake "${fresh[@]}" -S . -B "$folder" -G Ninja "$@" >"$folder.log" 2>&1 || { cat "$folder.log"; return 1; }
  ninja -C "$folder" "${targets[@]}"
}

cd "$(dirname "${BASH_SOURCE[0]}")/.."
if [[ "$PWD" = *[][\#\$\"\;:\<\>\|\\]* ]]; then
  echo "CMake can't build in a folder with one of [ ] # \$ \" ; : < > | \\ in its path: $PWD" >&2
  exit 1
fi
mkdir -p build
