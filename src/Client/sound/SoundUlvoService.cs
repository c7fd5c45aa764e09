using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Manages the loaded cue sheets, and lists the sound players of each group. A cue sheet is a file with several sounds (cues), which are played by
/// their names.
/// </summary>
public sealed class SoundUlvoService : SingletonComponent<SoundUlvoService>
{
    private readonly Dictionary<string, CueSheet> loadedCueSheet = [];
    private readonly Dictionary<string, List<SoundUlvoPlayerBase>> soundPlayers = [];

    /// <summary>A sound player as the service uses it. Only the service calls <see cref="PlayInternal"/>.</summary>
    public interface ISoundPlayer
    {
        string Group { get; }

        void PlayInternal();
    }

    /// <summary>
    /// Loads a cue sheet, unless it is loaded or being loaded already, and ends when that has succeeded or failed. The loading continues even if the
    /// calling component is destroyed.
    /// </summary>
    /// <param name="acbPath">Path of the sheet inside its pack, such as "Se/Se.acb".</param>
    /// <param name="useAwb">Whether the sheet's sounds are in a separate stream file (.awb).</param>
    /// <param name="isEmbed">Whether the sheet is installed with the game. It is then already loaded.</param>
    /// <param name="isOptional">
    /// Whether the game continues without the sheet if loading fails. Otherwise the player gets an error message and can retry.
    /// </param>
    public IEnumerator LoadCueSheet(string acbPath, bool useAwb, bool isEmbed, bool isOptional = false)
    {
        if (!loadedCueSheet.TryGetValue(acbPath, out var entry))
        {
            if (isEmbed && Game.Sound.Sheets.Find(acbPath) is null) yield break;
            loadedCueSheet[acbPath] = entry = new() { Handle = isEmbed ? Game.Sound.Sheets.Find(acbPath) : null, HasStream = useAwb };
            if (!isEmbed) entry.Loading = StartStep(Load(acbPath, entry, isOptional));
        }
        if (entry.Loading is not null) yield return entry.Loading;
    }

    /// <summary>Loads those sheets again whose pack has been updated since they were loaded. Sounds that are playing continue.</summary>
    public IEnumerator RenewCueSheets()
    {
        foreach (var (path, entry) in loadedCueSheet.ToArray())
        {
            if (entry is not { Handle: not null, Pack: { } pack } || BindoraService.Instance.GetSource(path) is not { } newer || pack.IsSame(newer)) continue;
            yield return entry.Loading = StartStep(Load(path, entry));
        }
    }

    /// <summary>Finds the cue sheet that contains a cue, and loads it.</summary>
    public IEnumerator LoadCue(string cueName, bool useAwb)
    {
        var sheet = BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName);
        if (sheet.Length > 0) yield return LoadCueSheet(sheet, useAwb, false);
    }

    /// <summary>Unloads a cue sheet, even if other components still use it. If it is still being loaded, waits for that first.</summary>
    public IEnumerator RemoveCueSheet(string acbPath)
    {
        if (!loadedCueSheet.TryGetValue(acbPath, out var entry)) yield break;
        if (entry.Loading is not null) yield return entry.Loading;
        if (loadedCueSheet.GetValueOrDefault(acbPath) != entry) yield break;
        loadedCueSheet.Remove(acbPath);
        Game.Sound.Sheets.Remove(acbPath);
    }

    /// <summary>Returns a loaded cue sheet, or null.</summary>
    public Engine.CueSheet? GetCueSheet(string cueSheetName) => loadedCueSheet.GetValueOrDefault(cueSheetName)?.Handle;

    /// <summary>Whether the cue sheet that contains this cue is loaded.</summary>
    public bool IsLoadedCue(string cueName) => GetCueSheet(BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName)) is not null;

    /// <summary>
    /// Returns the existing players of a group. The list is always the same object and is updated when players are added or removed.
    /// </summary>
    public List<SoundUlvoPlayerBase> GetSoundPlayers(string group)
    {
        if (!soundPlayers.TryGetValue(group, out var players)) soundPlayers[group] = players = [];
        return players;
    }

    public void AddPlayer(SoundUlvoPlayerBase soundPlayer) => GetSoundPlayers(soundPlayer.Group).Add(soundPlayer);

    public void RemovePlayer(SoundUlvoPlayerBase soundPlayer) => GetSoundPlayers(soundPlayer.Group).Remove(soundPlayer);

    public bool Play(SoundUlvoPlayerBase? soundPlayer)
    {
        if (!soundPlayer.Exists()) return false;
        if (Game.Sound.Sheets.FindCue(soundPlayer.CueName) is null) LogWhySilent(soundPlayer.CueName);
        ((ISoundPlayer)soundPlayer).PlayInternal();
        return true;
    }

    /// <summary>
    /// Logs why a cue can't be heard. In a view opened alone, without the game's start-up, there are no sounds at all, so nothing is logged.
    /// </summary>
    internal static void LogWhySilent(string cueName)
    {
        if (cueName.Length == 0 || !BindoraService.IsValid || BindoraService.Instance.VerdoIndex.CueIndex is not { Count: > 0 } cues) return;
        if (cues.TryGetValue(cueName, out var sheet))
            Game.Log.WarnOnce($"The sound '{cueName}' is silent: its sheet '{sheet}' is not loaded. Put a CueSheetLoader on the view.");
        else Game.Log.Missing("sound", cueName, cues.Keys);
    }

    private static Stream OpenStream(string path)
    {
        var service = BindoraService.Instance;
        if (service.UseVerdo && service.Binder.TryOpen(path, out var stream)) return stream;
        return File.OpenRead(Storage.PathInside(BindoraHelper.GetEmbedPath(), path) ?? throw new FileNotFoundException($"There is no '{path}'."));
    }

    private IEnumerator Load(string acbPath, CueSheet entry, bool isOptional = false)
    {
        byte[]? bytes = null;
        yield return BindoraService.Instance.LoadFileAsync(acbPath, read => bytes = read, isOptional);
        entry.Pack = BindoraService.Instance.GetSource(acbPath);
        if (bytes is not null)
        {
            var reading =
                Game.Jobs.Run(() => Engine.CueSheet.Read(acbPath, bytes, entry.HasStream ? () => OpenStream(Path.ChangeExtension(acbPath, ".awb")) : null));
            yield return reading;
            if (reading.Error is { } error) Game.Log.Warning(error.Message);
            else
            {
                Game.Sound.Sheets.Add(acbPath, entry.Handle = reading.Result);
                yield break;
            }
        }
        loadedCueSheet.Remove(acbPath);
    }

    /// <summary>An entry of <see cref="loadedCueSheet"/>. <see cref="Handle"/> is null while the sheet is being loaded.</summary>
    private sealed class CueSheet
    {
        public Engine.CueSheet? Handle;
        public Step? Loading;
        public bool HasStream;

        /// <summary>The pack from which the sheet was loaded.</summary>
        public VerdoIndex.Manifest? Pack;
    }
}
