#!/usr/bin/env bash
# build.sh PRESET [PROGRAM...]: installs what is missing, then configures and builds with all cores.
# When there is nothing to do it says nothing.
set -euo pipefail
cd -P "$(dirname "$0")/.."
preset=$1
folder=build/$preset
shift

told=
tell() { # WHAT PROGRESS: on a terminal one line, updated and at last removed; elsewhere WHAT, once
    if [ -t 1 ]; then
        printf '\r\033[K%s' "$1$2"
    elif [ -n "$1" ] && [ "$1" != "$told" ]; then
        echo "$1"
        told=$1
    fi
}
trap 'tell "" ""' EXIT

mkdir -p "$folder"
if [ ! -w "$folder" ]; then
    echo "Taking $folder as it is: this account can't write there"
    exit
fi
exec 9>"$folder/lock" # held until the last compiler has ended
if ! flock -w 1 9; then
    tell "Waiting for the build in another terminal" ""
    flock 9
    tell "" ""
fi

missing=$(comm -23 <(sort scripts/packages.txt) \
    <(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' 2>/dev/null | sed -n 's/^ii *//p' | sort -u))
if [ -n "$missing" ]; then
    sudo=
    if [ "$(id -u)" != 0 ]; then sudo=sudo; fi
    echo "Installing with ${sudo:+sudo }apt-get:" $missing
    if ! $sudo true; then
        echo "With root's password, this installs them:"
        echo "    su - -c 'apt-get update && apt-get install -y --no-install-recommends" $missing"'"
        exit 1
    fi
    $sudo apt-get update -qq
    $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
        -o APT::Status-Fd=1 $missing 9>&- | while IFS=: read -r kind _ percent _; do
        case $kind in
            dlstatus) tell "" "Downloading: ${percent%%[.,]*} %" ;;
            pmstatus) tell "" "Installing: ${percent%%[.,]*} %" ;;
        esac
    done
fi

what="Building ${*:-the game}"
[ ! -t 1 ] || tell "$what" ""
{
    # A folder that was moved or copied would still build the sources at the old place.
    grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt" ||
        rm -f "$folder/build.ninja"
    [ -f "$folder/build.ninja" ] || cmake --fresh --preset "$preset" | grep --line-buffered "^-- "
    NINJA_STATUS=": %f of %t|" cmake --build --preset "$preset" ${1:+--target "$@"}
} 2>&1 | while IFS= read -r line || [ -n "$line" ]; do
    case $line in
        *"|Re-checking globbed directories..." | "ninja: no work to do.") ;;
        ": "*" of "*"|"*) tell "$what" "${line%%|*}" ;;
        "-- "*) tell "$what" "" ;;                # CMake's steps
        *) tell "" "" && printf '%s\n' "$line" ;; # a compiler's errors, whole
    esac
done
