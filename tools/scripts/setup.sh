# Shared by the commands at the root: finds what they need, installs what it may, names the rest.
set -uo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/../.."
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en

if ! command -v dotnet >/dev/null; then
  echo "Saltwing needs the .NET 10 SDK: https://dotnet.microsoft.com/download" >&2
  exit 1
fi

# need PACKAGE FILE-OR-COMMAND: a Debian package and one thing that shows that it is there
missing=()
need() {
  command -v "$2" >/dev/null || ls $2 >/dev/null 2>&1 || ldconfig -p 2>/dev/null | grep -q -- "$2" || missing+=("$1")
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
  need libgl1 libGL.so.1
  need libgl1-mesa-dri '/usr/lib/*/dri/swrast_dri.so'
  need libx11-6 libX11.so.6
  need libxrandr2 libXrandr.so.2
  need libxinerama1 libXinerama.so.1
  need libxcursor1 libXcursor.so.1
  need libxi6 libXi.so.6
  [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] || need xvfb Xvfb
  [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] || need xauth xauth
  # Chinese names and chat; any font that has them will do
  fc-list :lang=zh-cn 2>/dev/null | grep -q . || need fonts-droid-fallback '/usr/share/fonts/truetype/droid/DroidSansFallback*.ttf'
  install_missing
}

build() {
  local log
  log=$(mktemp)
  if ! dotnet build Saltwing.slnx -v q >"$log" 2>&1; then
    grep -E 'error|warn' "$log" | sort -u | head -40 >&2
    [ -s "$log" ] && tail -n 5 "$log" >&2
    rm -f "$log"
    echo "the build failed" >&2
    return 1
  fi
  rm -f "$log"
  dotnet tools/Content/bin/Debug/net10.0/Saltwing.Content.dll
}

game=src/Saltwing/bin/Debug/net10.0/Saltwing.dll
measurements=tests/Measurements/bin/Debug/net10.0/Saltwing.Measurements.dll

# on_screen COMMAND …: with the screen of this machine, else with a virtual one
on_screen() {
  if [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; then
    "$@"
  else
    xvfb-run -a -s "-screen 0 ${SCREEN:-1280x720}x24" "$@"
  fi
}
