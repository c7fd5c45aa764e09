using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the loaded cue sheets and the players of each sound group.</summary>
public sealed class SoundUlvoService : SingletonComponent<SoundUlvoService>
{
    private readonly Dictionary<string, CueSheet> loadedCueSheet = [];
    private readonly Dictionary<string, List<SoundUlvoPlayerBase>> soundPlayers = [];

    /// <summary>What the service starts a player by.</summary>
    public interface ISoundPlayer
    {
        string Group { get; }

        void PlayInternal();
    }

    /// <summary>
    /// Loads a cue sheet once, whoever asks and however often; it ends when the sheet is there, or can't be had. The loading is the service's
    /// own: whoever asked may go away.
    /// </summary>
    /// <param name="acbPath">The sheet's path inside its pack, such as "Se/Se.acb".</param>
    /// <param name="useAwb">Its long sounds lie in a file of their own beside it.</param>
    /// <param name="isEmbed">It is built in, and registered already.</param>
    /// <param name="isOptional">Without it there is silence, and the game goes on also when the player could mend that.</param>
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

    /// <summary>Reads those sheets again that have come in a newer pack since. What plays of them plays on.</summary>
    public IEnumerator RenewCueSheets()
    {
        foreach (var (path, entry) in loadedCueSheet.ToArray())
        {
            if (entry is not { Handle: not null, Pack: { } pack } || BindoraService.Instance.GetSource(path) is not { } newer || pack.IsSame(newer)) continue;
            yield return entry.Loading = StartStep(Load(path, entry));
        }
    }

    /// <summary>Loads the sheet that holds a cue.</summary>
    public IEnumerator LoadCue(string cueName, bool useAwb)
    {
        var sheet = BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName);
        if (sheet.Length > 0) yield return LoadCueSheet(sheet, useAwb, false);
    }

    /// <summary>Removes a sheet for all its users, after a load of it that is still under way.</summary>
    public IEnumerator RemoveCueSheet(string acbPath)
    {
        if (!loadedCueSheet.TryGetValue(acbPath, out var entry)) yield break;
        if (entry.Loading is not null) yield return entry.Loading;
        if (loadedCueSheet.GetValueOrDefault(acbPath) != entry) yield break;
        loadedCueSheet.Remove(acbPath);
        Game.Sound.Sheets.Remove(acbPath);
    }

    /// <summary>A loaded sheet, or none.</summary>
    public Engine.CueSheet? GetCueSheet(string cueSheetName) => loadedCueSheet.GetValueOrDefault(cueSheetName)?.Handle;

    /// <summary>Whether the sheet that holds a cue is loaded.</summary>
    public bool IsLoadedCue(string cueName) => GetCueSheet(BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName)) is not null;

    /// <summary>The living players of a group; always the same list.</summary>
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
        if (Game.Sound.Sheets.FindCue(soundPlayer.CueName) is null) TellWhySilent(soundPlayer.CueName);
        ((ISoundPlayer)soundPlayer).PlayInternal();
        return true;
    }

    /// <summary>A view that was opened without the game around it has no sound at all, and needs no warning.</summary>
    internal static void TellWhySilent(string cueName)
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

    /// <summary>A sheet's place in the list; without a handle it is being loaded.</summary>
    private sealed class CueSheet
    {
        public Engine.CueSheet? Handle;
        public Step? Loading;
        public bool HasStream;

        /// <summary>Out of which it was read.</summary>
        public VerdoIndex.Manifest? Pack;
    }
}
