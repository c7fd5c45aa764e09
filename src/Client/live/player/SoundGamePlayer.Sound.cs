using System.Collections;

namespace Tivane;

public sealed partial class SoundGamePlayer
{
    /// <summary>
    /// Cue names of the judgement sounds, with a row for each judgement: perfect, great, good, miss. The last column is different: it has the sounds
    /// for the first, second, third and every later glissando note that is hit in succession.
    /// </summary>
    private static readonly ResultSeAtom[] resultSeInfo =
    [
        new("660000006", "660000009", "660000018", "660000956"),
        new("660000006", "660000009", "660000018", "660000957"),
        new("660000007", "660000009", "660000018", "660000958"),
        new("660000008", "660000009", "660000018", "660000959"),
    ];

    private static readonly ResultSeAtom[] resultSeInfoType2 =
    [
        new("660000010", "660000013", "660000018", "660000956"),
        new("660000010", "660000013", "660000018", "660000957"),
        new("660000011", "660000013", "660000018", "660000958"),
        new("660000012", "660000013", "660000018", "660000959"),
    ];

    /// <summary>The sets of judgement sounds from which the player chooses one in the options.</summary>
    private static readonly ResultSeAtom[][] resultSeList = [resultSeInfo, resultSeInfoType2];

    [FromScene] private SoundUlvoLiveBgmPlayer? bgmLivePlayer;

    /// <summary>Players of sound effects. Each new sound is played by the next free one.</summary>
    [FromScene] private List<SoundUlvoLiveSePlayer> sePlayers = [];
    [FromScene] private List<SoundUlvoLiveVoicePlayer> voicePlayers = [];

    /// <summary>Whether notes that are hit make a sound even in automatic play.</summary>
    [FromScene] private bool forceSeOn;

    /// <summary>Number of sound effects that code has tried to start in this frame.</summary>
    private int seLimiter;

    /// <summary>Index of the sound effect player that is tried first for the next sound.</summary>
    private int seIndex;

    /// <summary>Index of the sound effect player that is being faded out, or -1.</summary>
    private int fadeIndex = -1;

    public ResultSeAtom[] GetResultSeAtom() => resultSeList[Math.Clamp(SoundGameSystem.Instance.ResultSeType, 0, resultSeList.Length - 1)];

    /// <summary>Whether notes that are hit make a sound in this live.</summary>
    public bool IsPlaySe() => !AutoPlay || forceSeOn;

    /// <summary>
    /// Plays a sound effect. Returns the index of its player, or -1 if no player is free or too many sounds have begun in this frame.
    /// </summary>
    public int PlaySe(string cueName)
    {
        if (!SoundUlvoService.IsValid || ++seLimiter >= sePlayers.Count) return -1;
        for (var i = 0; i < sePlayers.Count; i++)
        {
            var index = (seIndex + i) % sePlayers.Count;
            if (sePlayers[index].IsPlaying) continue;
            sePlayers[index].CueName = cueName;
            SoundUlvoService.Instance.Play(sePlayers[index]);
            seIndex = (index + 1) % sePlayers.Count;
            return index;
        }
        return -1;
    }

    public void StopSe(int idx)
    {
        if (idx >= 0 && idx < sePlayers.Count) sePlayers[idx].Stop();
    }

    /// <summary>Fades out a sound effect and stops it. Does nothing while another one is being faded out.</summary>
    public void SetFadeOutSe(int idx, float sec)
    {
        if (fadeIndex != -1 || idx < 0 || idx >= sePlayers.Count) return;
        fadeIndex = idx;
        StartStep(SeFade(sePlayers[idx], sec));
    }

    public void PlayVoice(string cueName)
    {
        if (voicePlayers.Find(player => !player.IsPlaying) is not { } free) return;
        free.CueName = cueName;
        SoundUlvoService.Instance.Play(free);
    }

    public void StopVoiceAll()
    {
        foreach (var player in voicePlayers)
            if (player.IsPlaying) player.Stop();
    }

    public bool IsPlayVoice()
    {
        foreach (var player in voicePlayers)
            if (player.IsPlaying) return true;
        return false;
    }

    /// <summary>Pauses or resumes all sounds of the live that are playing. Sounds that begin during the pause are audible.</summary>
    private void PauseSound(bool sw)
    {
        if (!SoundUlvoService.IsValid || !bgmLivePlayer.Exists()) return;
        Hold(bgmLivePlayer, sw);
        foreach (var player in sePlayers) Hold(player, sw);
        foreach (var player in voicePlayers) Hold(player, sw);
    }

    private static void Hold(SoundUlvoPlayerBase player, bool isHeld)
    {
        if (isHeld) player.Pause();
        else player.UnPause();
    }

    private IEnumerator SeFade(SoundUlvoLiveSePlayer player, float seconds)
    {
        var volume = player.Volume;
        for (var left = seconds; left > 0; left -= Game.Time.Delta)
        {
            player.Volume = volume * left / seconds;
            yield return null;
        }
        player.Stop();
        player.Volume = volume;
        fadeIndex = -1;
    }

    /// <summary>
    /// The sounds of a judgement: for a note that is hit, for a long note while it is held, and for a clap. GlissandoName is the only one that
    /// doesn't depend on the judgement: see <see cref="resultSeInfo"/>.
    /// </summary>
    public readonly record struct ResultSeAtom(string CueName, string HoldCueName, string ClapName, string GlissandoName);
}
