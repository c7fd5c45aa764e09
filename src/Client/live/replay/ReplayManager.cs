using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Records the touches of a live, and plays them again in a later one. Only the two lanes that were pressed last are recorded, as notes are judged by
/// no others.
/// </summary>
public sealed class ReplayManager : Component
{
    /// <summary>
    /// Folders for files of recorded touches: in the project, and among the built-in assets. Neither is used, as recordings stay in memory.
    /// </summary>
    public const string ResDir = "/Resources/ReplayData/", LoadDir = "ReplayData/";

    /// <summary>Name of a recording's file. It is only written to the log, as recordings stay in memory.</summary>
    private const string FileName = "TestReplay", CsvExp = ".csv";

    /// <summary>The last recording, sorted by time. It is static so that the next live can play it.</summary>
    private static readonly List<ReplayKeyAtom> keyList = new(4096);

    private int playIndex;

    public enum State
    {
        None = 0,
        Rec = 1,
        Play = 2,
    }

    public State Status { get; private set; }

    public bool IsNowRec() => Status == State.Rec;

    public bool IsNowPlay() => Status == State.Play;

    public void StartRecKey()
    {
        if (Status != State.None) return;
        keyList.Clear();
        Status = State.Rec;
    }

    /// <summary>Records the touches of this moment, if they differ from those recorded last.</summary>
    /// <param name="time">Time of the song in milliseconds.</param>
    /// <param name="keys">The lane that was pressed last, and the one before it.</param>
    public void Recording(long time, SoundGameSystem.KeyInfo[] keys)
    {
        if (!IsNowRec()) return;
        var touch = new ReplayKeyAtom(time, keys[0].Press, keys[1].Press) { IsTouch = keys[0].Trigger, Release = keys[0].Release };
        if (touch.IsTouch || touch.Release >= 0 || keyList.Count == 0 || !keyList[^1].IsEqual(touch.Key, touch.Key2)) keyList.Add(touch);
    }

    public void FinishRec()
    {
        if (!IsNowRec()) return;
        Game.Log.Line($"FileName::{Path.Combine(AssetBundleHelper.GetEmbedPath(), FileName + CsvExp)}");
        Status = State.None;
    }

    public void StartPlayKey()
    {
        if (Status == State.None) (Status, playIndex) = (State.Play, 0);
    }

    /// <summary>
    /// Time of the song at which the next recorded touch was made, in milliseconds; <see cref="long.MaxValue"/> after the last one.
    /// </summary>
    public long Next => playIndex < keyList.Count ? keyList[playIndex].Time : long.MaxValue;

    /// <summary>Copies the next recorded touch to <paramref name="keys"/>.</summary>
    public void Playing(SoundGameSystem.KeyInfo[] keys)
    {
        var touch = keyList[playIndex++];
        foreach (var key in keys) key.Init();
        (keys[0].Press, keys[1].Press) = (touch.Key, touch.Key2);
        (keys[0].Trigger, keys[0].Release) = (touch.IsTouch, touch.Release);
    }

    public void FinishPlay()
    {
        if (IsNowPlay()) Status = State.None;
    }

    /// <summary>The two lanes that are pressed from a time of the song on, in milliseconds; -1 for none.</summary>
    public readonly record struct ReplayKeyAtom(long Time, int Key, int Key2)
    {
        /// <summary>Whether the player has just touched the lane <see cref="Key"/>. If not, the lane was already held before.</summary>
        public bool IsTouch { get; init; }

        /// <summary>The lane that the player has just released, or -1.</summary>
        public int Release { get; init; }

        public bool IsEqual(int key, int key2) => (Key, Key2) == (key, key2);

        public string GetCvsStr() => string.Create(CultureInfo.InvariantCulture, $"{Time},{Key},{Key2},");
    }
}
