# What ./play and ./test share: each names the system packages that it needs, and the missing ones are installed.

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en

# The window, OpenGL (in software where there is no graphics card), sound, and the letters of Thai and Hindi.
game_packages=(libx11-6 libxcursor1 libxi6 libxinerama1 libxrandr2 libgl1 libglx-mesa0 libgl1-mesa-dri libasound2
  libfontconfig1 fonts-noto-core)
virtual_screen_packages=(xvfb xauth)

if ! command -v dotnet >/dev/null; then
  echo "Nookery needs the .NET 10 SDK, and there is no 'dotnet' on the PATH." >&2
  exit 1
fi

is_installed() {
  dpkg-query --show --showformat='${db:Status-Status}\n' "$1" "$1t64" 2>/dev/null | grep -x installed >/dev/null
}

# Only on Debian and Ubuntu. A failure is not fatal, because the machine may have the same things from elsewhere.
install_missing() {
  command -v apt-get >/dev/null || return 0

  local package missing=() apt=(env DEBIAN_FRONTEND=noninteractive apt-get -qq)
  for package in "$@"; do
    is_installed "$package" || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0

  echo "Installing ${missing[*]}"
  [ "$(id -u)" = 0 ] || apt=(sudo "${apt[@]}")
  "${apt[@]}" update || true

  # Newer releases have renamed some libraries.
  local names=()
  for package in "${missing[@]}"; do
    if apt-cache show "${package}t64" >/dev/null 2>&1; then package+=t64; fi
    names+=("$package")
  done

  "${apt[@]}" install -y --no-install-recommends "${names[@]}" >/dev/null ||
    echo "Could not install ${names[*]}; going on without." >&2
}
