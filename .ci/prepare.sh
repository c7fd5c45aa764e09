# What ./play and ./test do first: system packages, the program, its content. Sourced by them; $root is the project's folder.

root=$(dirname -- "$(dirname -- "$(readlink -f -- "${BASH_SOURCE[0]}")")")

# Without this the SDK asks for ICU, which nothing here needs.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1
# Compilers end before it pays that the runtime watches them: without that they take a quarter less.
export DOTNET_TieredPGO=0

say() { printf '%s\n' "$@" >&2; }
stop() { say "$@"; exit 1; }

[[ $OSTYPE = linux* ]] || stop "This script needs Linux. README.md says how to build and play on Windows and macOS."
no_sdk="There is no .NET 10 SDK on the PATH. Install it from https://dotnet.microsoft.com/download, then start again."
command -v dotnet > /dev/null || stop "$no_sdk"

{ mkdir -p "$root/artifacts/bin" && true >> "$root/artifacts/lock"; } 2> /dev/null ||
    stop "You can't write to $root/artifacts, where everything is built. If root has built there:" "  sudo chown -R $(id -un) '$root/artifacts'"
# The SDK and the game need a home folder that they can write to.
[ -w ~ ] || { export HOME=$root/artifacts/home && mkdir -p "$HOME"; }

# One at a time may install or build; a second ./play waits here for the first. The lock is not handed on, or the compiler's server,
# which stays behind, would keep it.
alone() {
    # Ctrl+C ends what runs, which would pass for a failure.
    trap 'exit 130' INT
    { flock 9; "$@" 9>&-; } 9> "$root/artifacts/lock"
    trap - INT
}

# Whoever plays in tests and runs is forgotten with the script that calls this. What he saves need not wait for a disk, where there is room in memory.
forget_players() {
    local folder=/dev/shm room
    room=$(df --output=avail -k $folder 2> /dev/null | tail -n 1) || true
    [ "${room:-0}" -gt 4000000 ] || folder=${TMPDIR:-/tmp}
    TMPDIR=$(mktemp -d "$folder/tivane-XXXXXX")
    export TMPDIR
    trap 'rm -rf "$TMPDIR"' EXIT
}

# In a session of its own, so that Ctrl+C doesn't break an installation off. Whoever starts again waits for it, and ends what an earlier
# one has left half done.
install_packages() {
    local log=$root/artifacts/install.log waits=
    # While another program installs something, dpkg and some steps of apt-get fail at once instead of waiting.
    until DEBIAN_FRONTEND=noninteractive LC_ALL=C setsid flock -o "$root/artifacts/install.lock" \
        sh -c 'dpkg --configure -a && apt-get update && apt-get install -y --no-install-recommends "$@"' - "$@" < /dev/null &> "$log"; do
        grep -qE 'Could not get lock|locked by another process' "$log" || return
        [ "$waits" ] || say "Waiting for another installation on this machine"
        waits=1
        sleep 5
    done
}

# install_missing [PACKAGE...]: what drawing needs, and more by the names that Debian gives them. For root they are installed, while the
# compiler works; for others they are named.
install_missing() {
    set -- libegl1 libgl1 libgl1-mesa-dri libfontconfig1 libxi6 libxext6 fonts-mplus fonts-vlgothic "$@"
    if ! command -v dpkg-query > /dev/null; then
        ldconfig -p 2> /dev/null | grep 'libEGL\.so\.1' > /dev/null || say "Some system packages may be missing. What Debian calls them:" "  $*"
        return
    fi
    local missing=() package present
    # Asked about one by one, they would take longer than all else.
    present=$(dpkg-query -W -f '.${db:Status-Status} ${Package}.' "$@" 2> /dev/null) || true
    for package in "$@"; do
        [[ "$present" = *".installed $package."* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    [ "$(id -u)" = 0 ] || stop "Some system packages are missing. Install them, then start again:" "  sudo apt-get install ${missing[*]}"
    say "Installing ${missing[*]}"
    install_packages "${missing[@]}" &
    installing=$!
}

# What install_missing has begun is there.
installed() {
    local log=$root/artifacts/install.log
    [ -z "${installing:-}" ] || wait "$installing" || stop "$(tail -n 20 "$log")" "The packages could not be installed. The whole output is in $log"
}

# is_built NAME FOLDER...: asking the compiler whether anything has changed takes seconds, comparing times takes none. A folder is as
# new as the last file in it that was added, renamed or deleted. The program that draws holds some of the server's tables.
is_built() {
    local built=$root/artifacts/bin/$1.built tables
    tables=$(sed -n 's|.*Include="../../../\(content/[^"]*\)".*|\1|p' "$root/src/ContentBuilder/Art/Art.csproj")
    # shellcheck disable=SC2086 # Their names have no spaces.
    [ -f "$built" ] && (cd "$root" && [ -z "$(find "${@:2}" $tables Directory.*.props global.json -newer "$built" -print -quit)" ])
}

compile() { dotnet build "$root/$1" "${@:2}" -c Release -v quiet < /dev/null &> "$root/artifacts/build.log"; }

# build NAME PROJECT: quietly, but for errors.
build() {
    local built=$root/artifacts/bin/$1.built log=$root/artifacts/build.log quickly=()
    (cd "$root" && dotnet --version) &> /dev/null || stop "$no_sdk" "SDKs that are there:" "$(dotnet --list-sdks)"
    say "Building"
    # Looking for packages takes as long as compiling, and which they are stands in few files. One process does for a few changed ones.
    if [ -f "$built" ] && [ -z "$(cd "$root" && find src tests Directory.*.props global.json -type f ! -name '*.cs' -newer "$built" -print -quit)" ]; then quickly=(--no-restore -m:1); fi
    # What is saved during the build is newer than its beginning, and counts for the next one.
    touch "$built.begun"
    # One that is gone from this machine is an error of the SDK.
    compile "$2" "${quickly[@]}" || { grep -q 'error NETSDK' "$log" && compile "$2"; } ||
        stop "$(grep ': error ' "$log" | sort -u | head -n 40 || tail -n 20 "$log")" "The build failed. The whole output is in $log"
    mv "$built.begun" "$built"
}

# What was built from unchanged sources, and is still there, need not be looked through.
build_content() {
    local built=$root/artifacts/bin/content.built made=$root/artifacts
    # A new font may be the one that all letters are designed with.
    if is_built content src content /usr/share/fonts ~/.local/share/fonts 2> /dev/null &&
        [ -d "$made/content" ] && [ -d "$made/delivery" ] && [ -d "$made/builtin" ]; then return; fi
    touch "$built.begun"
    (cd "$root" && dotnet artifacts/bin/ContentBuilder/release/Tivane.ContentBuilder.dll build) || return
    mv "$built.begun" "$built"
}
