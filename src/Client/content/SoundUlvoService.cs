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

    /// <summary>Loads a cue sheet once, whoever asks and however often; it ends when the sheet is there, or can't be had.</summary>
    /// <param name="acbPath">The sheet's path inside its pack, such as "Se/Se.acb".</param>
    /// <param name="useAwb">Its long sounds lie in a file of their own beside it.</param>
    /// <param name="isEmbed">It is built in, and registered already.</param>
    public IEnumerator LoadCueSheet(string acbPath, bool useAwb, bool isEmbed)
    {
        Game.Log.Warning($"No cue sheets yet: {acbPath}");
        yield break;
    }

    /// <summary>Loads the sheet that holds a cue.</summary>
    public IEnumerator LoadCue(string cueName, bool useAwb)
    {
        Game.Log.Warning($"No cue sheets yet, so no cue {cueName}");
        yield break;
    }

    /// <summary>Removes a sheet for all its users, after a load of it that is still under way.</summary>
    public IEnumerator RemoveCueSheet(string acbPath)
    {
        yield break;
    }

    /// <summary>A loaded sheet, or none.</summary>
    public Engine.CueSheet? GetCueSheet(string cueSheetName) => loadedCueSheet.GetValueOrDefault(cueSheetName).Handle;

    /// <summary>Whether the sheet that holds a cue is loaded.</summary>
    public bool IsLoadedCue(string cueName) => false;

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
        ((ISoundPlayer)soundPlayer).PlayInternal();
        return true;
    }

    /// <summary>A sheet's place in the list; without a handle it is being loaded.</summary>
    private record struct CueSheet(Engine.CueSheet? Handle);
}
