# Used by ./play and ./check: installs what the game needs and the machine does not have.
say() { printf '%s\n' "$*" >&2; }

need_dotnet() {
  for place in "$(command -v dotnet || true)" /usr/share/dotnet/dotnet /usr/lib/dotnet/dotnet "${HOME:-}/.dotnet/dotnet"; do
    if [ -n "$place" ] && [ -x "$place" ] && "$place" --list-sdks 2>/dev/null | grep -q '^10\.'; then
      PATH="$(dirname "$(readlink -f "$place")"):$PATH"; export PATH DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1
      export DOTNET_CLI_UI_LANGUAGE=en # ./check reads the summary of the tests.
      export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1 # Otherwise the SDK stops on a bare system, which has no ICU library.
      need_home
      return
    fi
  done
  say "Vexal needs the .NET 10 SDK. Install it and start again. https://learn.microsoft.com/dotnet/core/install tells how on your system."
  exit 1
}

# The SDK writes into the home folder, and stops if it can't. Then it gets another one, and still finds the packages in the first.
need_home() {
  [ -n "${HOME:-}" ] || unset HOME # ~ is then the folder that the system knows for the user
  mkdir ~/.dotnet 2>/dev/null; [ -w ~/.dotnet ] && return
  export DOTNET_CLI_HOME="$PWD/artifacts/home"
  [ ! -d ~/.nuget/packages ] || export NUGET_FALLBACK_PACKAGES=~/.nuget/packages
}

# Debian packages: the game's font, and OpenGL for machines that have only a bare system. Without "install" this only names the missing ones.
need_packages() { # need_packages [install]
  local wanted="fonts-lxgw-wenkai libgl1 libegl1 libgl1-mesa-dri libfontconfig1" missing="" one
  # Other systems can have dpkg, too, but install nothing with it.
  dpkg-query -W dpkg >/dev/null 2>&1 || { fc-list 2>/dev/null | grep -qi wenkai || say "The game looks best with the font LXGW WenKai."; return 0; }
  for one in $wanted; do
    dpkg-query -W -f '${Status}' "$one" 2>/dev/null | grep -q 'ok installed' || missing="$missing $one"
  done
  [ -z "$missing" ] && return 0
  local sudo="" apt
  [ "$(id -u)" = 0 ] || sudo="sudo -n"
  if [ "${1:-}" = install ] && $sudo true 2>/dev/null; then
    say "Installing$missing"
    # The update also fails if only one of many sources does. After an interrupted installation nothing else can be installed before that one is
    # completed. Fresh machines often install updates of their own first, so this waits for them.
    sudo="$sudo env DEBIAN_FRONTEND=noninteractive" apt="apt-get -qq -o DPkg::Lock::Timeout=300"
    { $sudo $apt update; $sudo dpkg --configure -a; $sudo $apt install -y --no-install-recommends $missing; } </dev/null >/dev/null 2>&1 && return 0
    say "That did not work."
  fi
  say "Please install what is missing: sudo apt-get install$missing"
  dpkg-query -W -f '${Status}' libfontconfig1 2>/dev/null | grep -q 'ok installed' || { say "Without libfontconfig1 Vexal can't draw."; exit 1; }
}
