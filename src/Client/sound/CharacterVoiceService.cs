using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Plays the idols' voice lines. Each idol speaks one line at a time.</summary>
public sealed class CharacterVoiceService : SingletonComponent<CharacterVoiceService>
{
    [FromScene] private int[] characterIds = [];

    /// <summary>The idols of whom one, chosen at random, speaks on the title screen.</summary>
    [FromScene] private int[] baseCharacterIds = [];

    private readonly Dictionary<int, SoundUlvoVoicePlayer> players = [];

    /// <summary>Ids of the characters with a voice player of their own.</summary>
    public int[] CharacterIds => characterIds;

    public int GetRandomCharacterId() => characterIds[Game.Random.Next(characterIds.Length)];

    public int GetRandomBaseCharacterId() => baseCharacterIds[Game.Random.Next(baseCharacterIds.Length)];

    /// <summary>Plays a voice line and stops the character's previous one. Returns null if the line's cue sheet is not loaded.</summary>
    public SoundUlvoVoicePlayer? Play(string cueName, int characterId)
    {
        if (!SoundUlvoService.Instance.IsLoadedCue(cueName))
        {
            SoundUlvoService.LogWhySilent(cueName);
            return null;
        }
        if (!players.TryGetValue(characterId, out var player)) return PlayOneShot(cueName);
        player.CueName = cueName;
        player.Stop();
        player.Play();
        return player;
    }

    /// <summary>Plays the line that a screen has for a character. Returns null if there is none.</summary>
    public SoundUlvoVoicePlayer? Play(CharacterVoiceId[] lines, string? characterId) =>
        Array.Find(lines, line => line.characterId == characterId) is { } line ? Play(line.voiceId, int.Parse(line.characterId)) : null;

    /// <summary>Plays a voice line independently: it stops no other line, and no other line stops it.</summary>
    public SoundUlvoVoicePlayer PlayOneShot(string cueName)
    {
        var player = new SceneObject(cueName, Object).Add<SoundUlvoVoicePlayer>();
        player.CueName = cueName;
        player.Play();
        StartStep(SoundHelper.ObservePlayedDestroy(player));
        return player;
    }

    /// <summary>
    /// Plays a character's version of a line that exists for all characters. The fourth and fifth characters of the cue name are replaced by the
    /// character's id.
    /// </summary>
    public SoundUlvoVoicePlayer? PlayForCharacterId(string cueNameBase, int characterId) =>
        Play($"{cueNameBase[..3]}{characterId:D2}{cueNameBase[5..]}", characterId);

    /// <param name="cueNameFormat">Cue name with {0} in place of the character's id.</param>
    /// <param name="characterId">Id of the character who speaks.</param>
    public SoundUlvoVoicePlayer? PlayFormat(string cueNameFormat, int characterId) => Play(string.Format(cueNameFormat, characterId), characterId);

    /// <summary>Creates the voice players after the device's settings have been loaded, because the players take their volume from them.</summary>
    protected override IEnumerator OnInitialize()
    {
        while (!LocalDataService.IsValid || LocalDataService.Instance.Data is null) yield return null;
        foreach (var id in characterIds) players[id] = new SceneObject($"CharaVoice_{id}", Object).Add<SoundUlvoVoicePlayer>();
        yield return null;
    }
}
