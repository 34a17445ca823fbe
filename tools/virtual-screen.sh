# Makes sure that there is a virtual screen that can draw: Xvfb and Mesa, installed when they are missing and may be.
screen_packages=(xvfb xauth libgl1 libgl1-mesa-dri libxcursor1 libxi6 libxinerama1 libxrandr2 libxtst6)

need_virtual_screen() {
    if ! command -v apt-get >/dev/null; then
        command -v xvfb-run >/dev/null
        return
    fi

    local states
    states=$(dpkg-query -W -f '${db:Status-Status}\n' "${screen_packages[@]}" 2>&1 | sort -u)
    [ "$states" != installed ] || return 0
    install_packages "a virtual screen" "${screen_packages[@]}"
}

# The payment pages are shown by a browser of the Chromium family.
need_browser() {
    local name
    for name in chromium chromium-browser google-chrome google-chrome-stable microsoft-edge brave-browser; do
        ! command -v "$name" >/dev/null || return 0
    done
    command -v apt-get >/dev/null && install_packages "a browser" chromium
}

install_packages() {
    local root=()
    echo "Installing $1: ${*:2}" >&2
    [ "$(id -u)" = 0 ] || root=(sudo -n)
    "${root[@]}" apt-get update -qq >&2 &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${@:2}" >/dev/null
}
