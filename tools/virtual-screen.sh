# Makes sure that there is a virtual screen that can draw: Xvfb and Mesa, installed when they are missing and may be.
screen_packages=(xvfb xauth libgl1 libgl1-mesa-dri libxcursor1 libxi6 libxinerama1 libxrandr2 libxtst6)

need_virtual_screen() {
    if ! command -v apt-get >/dev/null; then
        command -v xvfb-run >/dev/null
        return
    fi

    local states root=()
    states=$(dpkg-query -W -f '${db:Status-Status}\n' "${screen_packages[@]}" 2>&1 | sort -u)
    [ "$states" != installed ] || return 0
    echo "Installing a virtual screen: ${screen_packages[*]}" >&2
    [ "$(id -u)" = 0 ] || root=(sudo -n)
    "${root[@]}" apt-get update -qq >&2 &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${screen_packages[@]}" >/dev/null
}
