# Sourced by ./play and ./test: installs missing system packages, builds the program and its content. $root is the project's folder.

root=$(dirname -- "$(dirname -- "$(readlink -f -- "${BASH_SOURCE[0]}")")")

# The SDK would need the ICU library otherwise, which the project doesn't use.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1
# Compiler processes are too short to gain from profile-guided optimisation; without it they take 25% less time.
export DOTNET_TieredPGO=0

say() { printf '%s\n' "$@" >&2; }
stop() { say "$@"; exit 1; }

[[ $OSTYPE = linux* ]] || stop "This script needs Linux. README.md says how to build and play on Windows and macOS."
no_sdk="There is no .NET 10 SDK on the PATH. Install it from https://dotnet.microsoft.com/download, then start again."
command -v dotnet > /dev/null || stop "$no_sdk"

{ mkdir -p "$root/artifacts/bin" && true >> "$root/artifacts/lock"; } 2> /dev/null ||
    stop "You can't write to $root/artifacts, where everything is built. If root has built there:" "  sudo chown -R $(id -un) '$root/artifacts'"
# The SDK and the game need a writable home folder.
[ -w ~ ] || { export HOME=$root/artifacts/home && mkdir -p "$HOME"; }

# together COMMAND...: runs it in a process group of its own (set -m). A signal to this script ends the whole group at once, without reporting a
# failed build.
together() {
    set -m
    # As a background group, it may write to every terminal only if it ignores TTOU.
    { trap '' TTOU; "$@"; } < /dev/null &
    trap 'kill -- -$!; exit 130' INT TERM HUP
    wait $!
    trap - INT TERM HUP
    set +m
}

# alone COMMAND...: runs it under a lock, so that a second ./play waits until the first has installed and built everything. The command
# doesn't inherit the lock's file descriptor (9>&-): the compiler server, which keeps running, would hold the lock.
alone() { together locked "$@" 9> "$root/artifacts/lock"; }
locked() { flock 9; "$@" 9>&-; }

# afterwards COMMAND...: runs it when this script and everything that it has started have ended. So a script can replace itself by a program (exec),
# which then gets all signals directly. All these processes have descriptor 8 open, and cat waits until the last one has closed it.
# A 'wait' without a process id would wait for it, too, and never end.
afterwards() { exec 8> >(exec &> /dev/null; trap '' INT TERM HUP; cat; "$@"); }

# Makes a temporary folder for the player profiles of tests and runs, deleted at the end. It is in memory if that has enough space.
forget_players() {
    local folder=/dev/shm room
    room=$(df --output=avail -k $folder 2> /dev/null | tail -n 1) || true
    [ "${room:-0}" -gt 4000000 ] || folder=${TMPDIR:-/tmp}
    TMPDIR=$(mktemp -d "$folder/tivane-XXXXXX")
    export TMPDIR
    afterwards rm -rf "$TMPDIR"
}

# Installs Debian packages in a separate session (setsid), so that Ctrl+C doesn't interrupt the installation. The next start waits for it
# (flock) and completes an interrupted one (dpkg --configure).
install_packages() {
    local log=$root/artifacts/install.log waits=
    # While another program installs packages, dpkg and some steps of apt-get fail at once instead of waiting, so they are repeated.
    until DEBIAN_FRONTEND=noninteractive LC_ALL=C setsid flock -o "$root/artifacts/install.lock" \
        sh -c 'dpkg --configure -a && apt-get update && apt-get install -y --no-install-recommends "$@"' - "$@" < /dev/null &> "$log"; do
        grep -qE 'Could not get lock|locked by another process' "$log" || return
        [ "$waits" ] || say "Waiting for another installation on this machine"
        waits=1
        sleep 5
    done
}

# install_missing [PACKAGE...]: installs the Debian packages that drawing needs, and the given ones, in the background while the program is
# compiled. Without root rights it only lists them and stops.
install_missing() {
    set -- libegl1 libgl1 libgl1-mesa-dri libfontconfig1 libxi6 libxext6 fonts-mplus fonts-vlgothic "$@"
    if ! command -v dpkg-query > /dev/null; then
        ldconfig -p 2> /dev/null | grep 'libEGL\.so\.1' > /dev/null || say "Some system packages may be missing. What Debian calls them:" "  $*"
        return
    fi
    local missing=() package present
    # One query for all packages: separate ones would take longer than the rest of the start.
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

# Waits until the installation started by install_missing has ended.
installed() {
    local log=$root/artifacts/install.log
    [ -z "${installing:-}" ] || wait "$installing" || stop "$(tail -n 20 "$log")" "The packages could not be installed. The whole output is in $log"
}

# is_built NAME FOLDER...: whether nothing in the folders has changed since the last build. It compares modification times, because starting
# the compiler would take seconds. A folder's own time changes when a file is added, renamed or deleted. The content builder embeds some of
# the server's tables, so these are compared too.
is_built() {
    local built=$root/artifacts/bin/$1.built tables
    tables=$(sed -n 's|.*Include="../../../\(content/[^"]*\)".*|\1|p' "$root/src/ContentBuilder/Art/Art.csproj")
    # shellcheck disable=SC2086 # The tables' names contain no spaces.
    [ -f "$built" ] && (cd "$root" && [ -z "$(find "${@:2}" $tables Directory.*.props global.json -newer "$built" -print -quit)" ])
}

compile() { dotnet build "$root/$1" "${@:2}" -c Release -v quiet < /dev/null &> "$root/artifacts/build.log"; }

# build NAME PROJECT: compiles the project and shows only errors.
build() {
    local built=$root/artifacts/bin/$1.built log=$root/artifacts/build.log quickly=()
    (cd "$root" && dotnet --version) &> /dev/null || stop "$no_sdk" "SDKs that are there:" "$(dotnet --list-sdks)"
    say "Building"
    # Restoring packages takes as long as compiling, so it is skipped if only C# files have changed. One compiler process is enough then.
    if [ -f "$built" ] && [ -z "$(cd "$root" && find src tests Directory.*.props global.json -type f ! -name '*.cs' -newer "$built" -print -quit)" ]; then quickly=(--no-restore -m:1); fi
    # The marker gets the time at which the build began, so that files saved during the build count as changed.
    touch "$built.begun"
    # Error NETSDK: a package is no longer in this machine's cache. Then compile again with the restore.
    compile "$2" "${quickly[@]}" || { grep -q 'error NETSDK' "$log" && compile "$2"; } ||
        stop "$(grep ': error ' "$log" | sort -u | head -n 40 || tail -n 20 "$log")" "The build failed. The whole output is in $log"
    mv "$built.begun" "$built"
}

# Builds the game's content, unless neither the sources nor the fonts have changed.
build_content() {
    local built=$root/artifacts/bin/content.built made=$root/artifacts
    # A newly installed font may be the one that texts and pictures should use.
    if is_built content src content /usr/share/fonts ~/.local/share/fonts 2> /dev/null &&
        [ -d "$made/content" ] && [ -d "$made/delivery" ] && [ -d "$made/builtin" ]; then return; fi
    touch "$built.begun"
    (cd "$root" && dotnet artifacts/bin/ContentBuilder/release/Tivane.ContentBuilder.dll build) || return
    mv "$built.begun" "$built"
}
