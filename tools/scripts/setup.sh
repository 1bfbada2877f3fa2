# Shared by the commands: finds the programs and libraries that they need, installs missing ones if it may, and names the others.
set -uo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/../.."
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en
# otherwise the SDK needs the system's language data, which are not installed everywhere
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

if ! command -v dotnet >/dev/null; then
  echo "Saltwing needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
  exit 1
fi

# need PACKAGE FILE …: remembers a Debian package as missing, unless one of the files exists
missing=()
need() {
  local package=$1 file
  shift
  for file in "$@"; do
    compgen -G "$file" >/dev/null && return
  done
  missing+=("$package")
}

# need_library PACKAGE NAME: the same for a library, in any of the folders that systems have for them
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
  if command -v apt-get >/dev/null; then
    echo "please install what is missing: sudo apt-get install ${missing[*]}" >&2
  else
    echo "please install: ${missing[*]}" >&2
  fi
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
  # for Chinese names and chat, any font that has the characters; the game also starts without one
  need fonts-droid-fallback /usr/share/fonts/*/{droid/DroidSansFallback,noto/NotoSansCJK,wqy/wqy,arphic/u}*
  install_missing || true
}

# for journeys that move the mouse of a desktop
need_pointer() {
  [ "$(uname)" = Linux ] || return 1
  need xvfb /usr/bin/Xvfb
  need xauth /usr/bin/xauth
  need_library libxtst6 libXtst.so.6
  install_missing
}

# speech recognition, for measuring whether spoken lines can be understood
need_listener() {
  need pocketsphinx /usr/bin/pocketsphinx_batch
  need pocketsphinx-en-us /usr/share/pocketsphinx/model/en-us
  install_missing
}

# alone COMMAND …: waits while another command builds, because both would write the same files. Without flock, as on a Mac, it does not wait.
alone() {
  mkdir -p build
  if [ ! -w build ] || [ -e build/lock ] && [ ! -w build/lock ]; then
    echo "What was built here belongs to somebody else. If you have started this with sudo, \"sudo chown -R $(id -un) .\" gives it back to you" >&2
    return 1
  fi
  if ! command -v flock >/dev/null; then
    "$@"
    return
  fi
  (
    flock -n 9 || { echo "Another command is building; waiting for it …" >&2; flock 9; }
    # the compiler's servers go on running, and must not keep the lock
    "$@" 9>&-
  ) 9>build/lock
}

# build PROJECT: builds a program and the content; with Saltwing.slnx, everything
build() {
  alone build_changed "$1"
}

build_changed() {
  local log last=$1/bin/built make=(dotnet build "$1" -c Release -v q)
  [ -d "$1" ] || last=build/built
  # dotnet takes longer to find out that nothing has changed than the game needs to start.
  changed() { [ -n "$(find "$@" \( -name obj -o -name bin -o -name journeys \) -prune -o -newer "$last" -print -quit)" ]; }
  if [ ! -e build/assets ]; then
    echo "Building Saltwing. The first time takes a few minutes …" >&2
  elif [ ! -e "$last" ] || changed src tests tools Directory.* Saltwing.slnx content/ui; then
    echo "Building what has changed …" >&2
  elif [ "$1" != tools/Content ] && changed content; then
    # no code is generated from it
    make=(dotnet tools/Content/bin/Release/net10.0/Saltwing.Content.dll)
  else
    return 0
  fi
  mkdir -p "$(dirname "$last")"
  # The build would create these folders beside the sources. That would count as a change next time, so they are created now.
  for project in {src,tests,tools}/*/*.csproj; do
    mkdir -p "${project%/*}"/{bin,obj}
  done
  # dated to the beginning of the build, so that changes during the build are built next time
  touch "$last.begun"
  log=$(mktemp)
  if ! "${make[@]}" >"$log" 2>&1; then
    if grep -q 'compatible .NET SDK was not found' "$log"; then
      echo "Saltwing needs the .NET 10 SDK: https://dotnet.microsoft.com/download. This machine has $(dotnet --list-sdks | cut -d ' ' -f 1 | paste -sd ' ' -)" >&2
    elif grep -q NU1301 "$log"; then
      echo "The packages that Saltwing is built with come from nuget.org, which can't be reached. Is this machine online?" >&2
    else
      { grep -E 'error|warn' "$log" || tail -n 5 "$log"; } | sort -u | head -40 >&2
    fi
    rm -f "$log"
    echo "the build failed" >&2
    return 1
  fi
  rm -f "$log"
  mv "$last.begun" "$last"
  # the game is built with its server
  [ "$1" != src/Saltwing ] || cp -p "$last" src/Server/bin/built
}

# Compiles the game and its server for this machine, if they have changed, so that they start faster.
ready() {
  alone compile_ahead
  [ ! -e build/game ] || game=build/game/Saltwing.dll
}

compile_ahead() {
  local log built=(src/{Saltwing,Server}/bin/Release/net10.0) mark=build/game.ready
  if [ -e $mark ] && [ -z "$(find "${built[@]}" tools/Ahead/Ahead.csproj -maxdepth 1 -type f -newer $mark -print -quit)" ]; then
    return
  fi
  echo "Preparing a quick start …" >&2
  log=$(mktemp)
  if ! dotnet build tools/Ahead -v q >"$log" 2>&1; then
    # then the game runs as it was built, for instance if the compiler's package cannot be downloaded
    rm -rf build/game
    echo "That failed, so Saltwing starts more slowly: $(grep -m 1 -oE 'error.*' "$log")" >&2
  fi
  rm -f "$log"
  touch $mark
}

game=src/Saltwing/bin/Release/net10.0/Saltwing.dll
rehearsal=tools/Rehearsal/bin/Release/net10.0/Saltwing.Rehearsal.dll
measurements=tests/Measurements/bin/Release/net10.0/Saltwing.Measurements.dll

has_screen() {
  [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}" ]
}

# on_screen COMMAND …: runs it on the screen of this machine, or on a virtual one
on_screen() {
  if has_screen; then
    "$@"
  else
    # without -noreset the screen restarts whenever the last window closes, and the next program may not find it
    xvfb-run -a -s "-screen 0 ${SCREEN:-1280x720}x24 -noreset" "$@" &
    # ending this command ends the program on the screen, and with it the screen
    trap "pkill -P $!" INT TERM
    wait $!
  fi
}
