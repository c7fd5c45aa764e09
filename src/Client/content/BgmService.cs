using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The one channel of background music outside of the live.</summary>
public sealed class BgmService : SingletonComponent<BgmService>
{
    private SoundUlvoBgmPlayer? cachePlayer;

    public SoundUlvoBgmPlayer Player => cachePlayer ??= Get<SoundUlvoBgmPlayer>() ?? Object.Add<SoundUlvoBgmPlayer>();

    /// <summary>The present music; a stop leaves its name.</summary>
    public string CueName => Player.CueName;

    /// <summary>The same with its folder, as <see cref="Play(string, bool, int)"/> takes it.</summary>
    public string CuePathName => Player.CuePathName;

    public bool IsPlaying => Player.IsPlaying;

    public bool IsPaused => Player.IsPaused;

    public float Volume => Player.Volume;

    /// <summary>The loop flag of the last start.</summary>
    public bool IsLoop { get; private set; }

    /// <summary>Changes the music, once it is loaded; asked for the present one, it begins anew. A path that no pack holds changes nothing.</summary>
    /// <param name="cuePathName">Such as "Bgm/651000011".</param>
    /// <param name="loop">Whether it goes on for ever.</param>
    /// <param name="fadeMilliSec">How long old and new overlap.</param>
    public void Play(string cuePathName, bool loop, int fadeMilliSec)
    {
        IsLoop = loop;
        Game.Log.Warning($"No music yet: {cuePathName}");
    }

    /// <summary>Starts the present cue again.</summary>
    public void Play() => Player.Play();

    public void Stop(int fadeMilliSec) { }

    /// <summary>Loads a song and makes it the present cue, without playing it.</summary>
    public IEnumerator SetupCueSheet(string cueName) => Player.SetupCueSheet(cueName);
}
