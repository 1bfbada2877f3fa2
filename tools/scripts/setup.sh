# Shared by the commands at the root: finds what they need, installs what it may, names the rest.
set -uo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/../.."
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en
# the SDK needs no language data of the system, and a bare machine has none
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

if ! command -v dotnet >/dev/null; then
  echo "Saltwing needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
  exit 1
fi

# need PACKAGE FILE …: a Debian package, and files of which one shows that it is there
missing=()
need() {
  local package=$1 file
  shift
  for file in "$@"; do
    compgen -G "$file" >/dev/null && return
  done
  missing+=("$package")
}

# need_library PACKAGE NAME: wherever this system keeps its libraries
need_library() {
  need "$1" "/usr/lib/*/$2" "/usr/lib*/$2" "/usr/local/lib/$2"
}

install_missing() {
  [ ${#missing[@]} = 0 ] && return 0
  if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
    echo "installing ${missing[*]}" >&2
    if apt-get update -qq >/dev/null && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}" >/dev/null; then
      missing=()
      return 0
    fi
  fi
  echo "please install: ${missing[*]}" >&2
  return 1
}

need_window() {
  [ "$(uname)" = Linux ] || return 0
  need_library libgl1 libGL.so.1
  need_library libgl1-mesa-dri 'dri/*_dri.so'
  need_library libx11-6 libX11.so.6
  need_library libxrandr2 libXrandr.so.2
  need_library libxinerama1 libXinerama.so.1
  need_library libxcursor1 libXcursor.so.1
  need_library libxi6 libXi.so.6
  if [ -z "${DISPLAY:-}" ]; then
    need xvfb /usr/bin/Xvfb
    need xauth /usr/bin/xauth
  fi
  install_missing || return 1
  # Chinese names and chat; any font that has them will do, and without one the rest can still be read
  need fonts-droid-fallback /usr/share/fonts/*/{droid/DroidSansFallback,noto/NotoSansCJK,wqy/wqy,arphic/u}*
  install_missing || true
}

# who moves the mouse of a desktop
need_pointer() {
  [ "$(uname)" = Linux ] || return 1
  need xvfb /usr/bin/Xvfb
  need xauth /usr/bin/xauth
  need_library libxtst6 libXtst.so.6
  install_missing
}

# who hears whether speech can be understood
need_listener() {
  need pocketsphinx /usr/bin/pocketsphinx_batch
  need pocketsphinx-en-us /usr/share/pocketsphinx/model/en-us
  install_missing
}

# build PROJECT: the program and its content, or everything with Saltwing.slnx
build() {
  local log last=$1/bin/built
  [ -d "$1" ] || last=build/built
  # To ask each project whether it has changed takes longer than the game needs to start.
  if [ -e "$last" ] && [ -z "$(find src tests tools content Directory.* Saltwing.slnx \( -name obj -o -name bin -o -name journeys \) -prune -o -newer "$last" -print -quit)" ]; then
    return 0
  fi
  [ -e "$last" ] || echo "The first build takes a few minutes." >&2
  mkdir -p "$(dirname "$last")"
  # as old as the beginning: what is written meanwhile is built next time
  touch "$last.begun"
  log=$(mktemp)
  if ! dotnet build "$1" -c Release -v q >"$log" 2>&1; then
    grep -E 'error|warn' "$log" | sort -u | head -40 >&2
    [ -s "$log" ] && tail -n 5 "$log" >&2
    rm -f "$log"
    echo "the build failed" >&2
    return 1
  fi
  rm -f "$log"
  mv "$last.begun" "$last"
}

# Compiles the built game and its server ahead for this machine, when they have changed. Where the compiler's package can't
# be had, they start as they were built.
ready() {
  local built=(src/{Saltwing,Server}/bin/Release/net10.0) mark=build/game.ready
  if [ ! -e $mark ] || [ -n "$(find "${built[@]}" tools/Ahead/Ahead.csproj -maxdepth 1 -type f -newer $mark -print -quit)" ]; then
    dotnet build tools/Ahead -v q >/dev/null 2>&1 || rm -rf build/game
    touch $mark
  fi
  [ ! -e build/game ] || game=build/game/Saltwing.dll
}

game=src/Saltwing/bin/Release/net10.0/Saltwing.dll
rehearsal=tools/Rehearsal/bin/Release/net10.0/Saltwing.Rehearsal.dll
measurements=tests/Measurements/bin/Release/net10.0/Saltwing.Measurements.dll

# on_screen COMMAND …: with the screen of this machine, else with a virtual one
on_screen() {
  if [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}" ]; then
    "$@"
  else
    # without -noreset the screen starts anew whenever a program's last window closes, and the next one may not find it
    xvfb-run -a -s "-screen 0 ${SCREEN:-1280x720}x24 -noreset" "$@"
  fi
}
