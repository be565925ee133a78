#!/usr/bin/env bash
# build.sh PRESET [PROGRAM...]: installs what is missing, then configures and builds with all cores.
set -euo pipefail
cd "$(dirname "$0")/.."
preset=$1
shift

missing=$(comm -23 <(sort scripts/packages.txt) \
    <(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' 2>/dev/null | sed -n 's/^ii *//p' | sort -u))
if [ -n "$missing" ]; then
    sudo=
    if [ "$(id -u)" != 0 ]; then sudo=sudo; fi
    echo "Installing with ${sudo:+sudo }apt-get:" $missing
    $sudo apt-get update -qq
    DEBIAN_FRONTEND=noninteractive $sudo apt-get install -y -qq --no-install-recommends $missing >/dev/null
fi

[ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >/dev/null
cmake --build --preset "$preset" ${1:+--target "$@"} -- --quiet
