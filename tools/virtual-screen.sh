# Makes sure that there is a virtual screen that can draw: Xvfb and Mesa, installed when they are missing and may be.
need_virtual_screen() {
    command -v xvfb-run >/dev/null && command -v xdotool >/dev/null && [ -e /usr/lib/*/dri/swrast_dri.so ] && return
    command -v apt-get >/dev/null || return 1
    local root=()
    [ "$(id -u)" = 0 ] || root=(sudo -n)
    "${root[@]}" apt-get update -qq >&2 &&
        DEBIAN_FRONTEND=noninteractive "${root[@]}" apt-get install -y -qq xvfb xauth xdotool libgl1 libgl1-mesa-dri \
            libxrandr2 libxi6 libxcursor1 libxinerama1 >/dev/null
}
