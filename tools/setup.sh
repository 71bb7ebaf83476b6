# Shared by check, play and bench: installs what is missing and builds. Sourced from the project's folder.
set -euo pipefail
umask 022
started=$SECONDS

say() { printf '\n== %s\n' "$*"; }
finish() { printf '\n%s: %s (%d s)\n' "$(basename "$0")" "$*" $((SECONDS - started)); }
fail() {
    finish "FAILED: $*" >&2
    exit 1
}

# Debian packages by the lists in tools/packages. Says nothing when all are there.
install_packages() {
    local wanted missing root=()
    wanted=$(cd tools/packages && cat "$@" | sort -u)
    missing=$(comm -23 <(echo "$wanted") \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}, ${Provides}\n' |
            sed -n 's/^installed //p' | tr -d ' ' | tr ',' '\n' | sed 's/(.*//' | sort -u))
    [ -n "$missing" ] || return 0
    say "Installing" $missing
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "packages are missing, and installing them needs root or sudo"
        root=(sudo)
    fi
    "${root[@]}" apt-get update -qq || fail "the lists of packages cannot be fetched"
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends -o Dpkg::Use-Pty=0 $missing </dev/null >/dev/null ||
        fail "packages could not be installed"
}

# build PRESET TARGET...   Into a log go its warnings and errors alone.
build() {
    local preset=$1 progress=(--quiet)
    shift
    [ ! -t 1 ] || progress=()
    mkdir -p build
    if [ ! -f "build/$preset/build.ninja" ]; then
        say "Preparing the $preset build"
        cmake --preset "$preset" >"build/$preset.log" 2>&1 || {
            tail -n 30 "build/$preset.log"
            fail "the build cannot be prepared"
        }
    fi
    say "Building $* ($preset)"
    cmake --build "build/$preset" --target "$@" -- "${progress[@]}" || fail "the build"
}
