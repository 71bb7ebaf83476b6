# Shared by check, play, look and bench: installs what is missing and builds. Sourced from the project's folder.
set -euo pipefail
umask 022
started=$SECONDS

say() { printf '\n== %s\n' "$*"; }
finish() { printf '\n%s: %s (%d s)\n' "$(basename "$0")" "$*" $((SECONDS - started)); }
fail() {
    finish "FAILED: $*" >&2
    exit 1
}

# Ends if find meets a file that only somebody else can change: root's, after one "sudo ./play". The list that
# "sudo cmake --install" leaves there is in nobody's way.
expect_own() {
    local owner
    owner=$(find "$@" ! -user $EUID ! -writable ! -type l ! -name install_manifest.txt -printf %u -quit 2>/dev/null || true)
    [ -z "$owner" ] || fail "files of $owner are in the way." \
        "\"sudo chown -R --from=$owner $(id -un) $(printf %q "$PWD")\" makes them yours"
}
expect_own build art/node_modules

# Where there is no home that can be written, the caches of the compiler and of npm lie here.
if [ ! -w ~ ]; then
    export CCACHE_DIR=${CCACHE_DIR:-$PWD/build/ccache} npm_config_cache=$PWD/build/npm
fi

# Debian packages by the lists in tools/packages; "a | b" stands for the one that this Debian has.
install_packages() {
    local missing root=()
    missing=$(awk -F ' [|] ' 'NR == FNR { there[$1]; next } { for (i = 1; i <= NF; ++i) if ($i in there) next; print }' \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}, ${Provides}\n' |
            sed -n 's/^installed //p' | tr -d ' ' | tr ',' '\n' | sed 's/(.*//') \
        <(cd tools/packages && sort -u "$@"))
    [ -n "$missing" ] || return 0
    say "Installing" $missing
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "packages are missing, and installing them needs root or sudo"
        root=(sudo)
    fi
    "${root[@]}" apt-get update -qq ||
        { [ $? = 100 ] && say "Some lists of packages cannot be fetched: going on with the others"; } ||  # else it was sudo
        fail "the lists of packages cannot be fetched"
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get satisfy -y -qq --no-install-recommends -o Dpkg::Use-Pty=0 "${missing//$'\n'/, }" </dev/null >/dev/null ||
        fail "packages could not be installed"
}

# build PRESET TARGET...   Shows each step only on a terminal.
build() {
    local preset=$1 progress=(--quiet) log=build/$1/.ninja_log began=build/$1/began new
    shift
    [ ! -t 1 ] || progress=()
    mkdir -p build
    if ! grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "build/$preset/CMakeCache.txt"; then
        rm -rf "build/$preset"  # copied with the project: it would compile the old folder's sources
    fi
    if [ ! -f "build/$preset/build.ninja" ]; then
        say "Preparing the $preset build"
        cmake --preset "$preset" >"build/$preset.log" 2>&1 || {
            tail -n 30 "build/$preset.log"
            fail "the build cannot be prepared"
        }
    fi
    # An archive's files are as old as its commit, and what was edited during the last build is older than what that build
    # made: both have to look new.
    if [ -f "$log" ]; then
        [ -f "$began" ] || touch -r "$log" "$began"
        new=(. \( -path ./build -o -name node_modules -o -name .git \) -prune -o -type f -cnewer "$began" ! -newer "$log")
        find "${new[@]}" -exec touch {} + 2>/dev/null || expect_own "${new[@]}"
    fi
    touch "$began"
    say "Building $* ($preset)"
    cmake --build "build/$preset" --target "$@" -- "${progress[@]}" || fail "the build"
}
