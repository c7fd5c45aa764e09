using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the idols speak, each of them one line at a time.</summary>
public sealed class CharacterVoiceService : SingletonComponent<CharacterVoiceService>
{
    [FromScene] private int[] characterIds = [];
    [FromScene] private int[] baseCharacterIds = [];

    private readonly Dictionary<int, SoundUlvoVoicePlayer> players = [];

    /// <summary>Who has a voice of their own here.</summary>
    public int[] CharacterIds => characterIds;

    public int GetRandomCharacterId() => characterIds[Game.Random.Next(characterIds.Length)];

    public int GetRandomBaseCharacterId() => baseCharacterIds[Game.Random.Next(baseCharacterIds.Length)];

    /// <summary>Speaks a line; a character's own line before it ends. None when the line's cue sheet is not loaded.</summary>
    public SoundUlvoVoicePlayer? Play(string cueName, int characterId)
    {
        if (!SoundUlvoService.Instance.IsLoadedCue(cueName))
        {
            SoundUlvoService.TellWhySilent(cueName);
            return null;
        }
        if (!players.TryGetValue(characterId, out var player)) return PlayOneShot(cueName);
        player.CueName = cueName;
        player.Stop();
        player.Play();
        return player;
    }

    /// <summary>Speaks the line that a screen has for a character. None when it has none.</summary>
    public SoundUlvoVoicePlayer? Play(CharacterVoiceId[] lines, string? characterId) =>
        Array.Find(lines, line => line.characterId == characterId) is { } line ? Play(line.voiceId, int.Parse(line.characterId)) : null;

    /// <summary>Speaks a line that ends no other and is ended by none.</summary>
    public SoundUlvoVoicePlayer PlayOneShot(string cueName)
    {
        var player = new SceneObject(cueName, Object).Add<SoundUlvoVoicePlayer>();
        player.CueName = cueName;
        player.Play();
        StartStep(SoundHelper.ObservePlayedDestroy(player));
        return player;
    }

    /// <summary>The line that a name has for everybody: its fourth and fifth characters become the character's id.</summary>
    public SoundUlvoVoicePlayer? PlayForCharacterId(string cueNameBase, int characterId) =>
        Play($"{cueNameBase[..3]}{characterId:D2}{cueNameBase[5..]}", characterId);

    /// <param name="cueNameFormat">With {0} in place of the character's id.</param>
    /// <param name="characterId">Who speaks.</param>
    public SoundUlvoVoicePlayer? PlayFormat(string cueNameFormat, int characterId) => Play(string.Format(cueNameFormat, characterId), characterId);

    /// <summary>The players are made with the volume of the settings, so these must be there first.</summary>
    protected override IEnumerator OnInitialize()
    {
        while (!LocalDataService.IsValid || LocalDataService.Instance.Data is null) yield return null;
        foreach (var id in characterIds) players[id] = new SceneObject($"CharaVoice_{id}", Object).Add<SoundUlvoVoicePlayer>();
        yield return null;
    }
}
