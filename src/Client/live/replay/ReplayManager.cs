using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Remembers which lanes were pressed in a live, and presses them again in a later one. Only the two lanes count that a live looks at.
/// </summary>
public sealed class ReplayManager : Component
{
    /// <summary>Where recordings would lie while they are worked on, and among what is built in.</summary>
    public const string ResDir = "/Resources/ReplayData/", LoadDir = "ReplayData/";

    /// <summary>Recordings stay in memory; the log names the file that one would have.</summary>
    private const string FileName = "TestReplay", CsvExp = ".csv";

    /// <summary>The last recording, in the order of time. It outlives its live, for the next one to play.</summary>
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

    /// <summary>Takes down what is pressed, if it differs from the last time.</summary>
    /// <param name="time">Of the music, in milliseconds.</param>
    /// <param name="keys">The lane that was pressed last, and the one before.</param>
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

    /// <summary>When the next recorded touch came, in milliseconds of the music.</summary>
    public long Next => playIndex < keyList.Count ? keyList[playIndex].Time : long.MaxValue;

    /// <summary>Touches as the next recorded touch did.</summary>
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

    /// <summary>The lanes that are pressed from a time on.</summary>
    public readonly record struct ReplayKeyAtom(long Time, int Key, int Key2)
    {
        /// <summary>A finger has come; without one, the older finger has moved up.</summary>
        public bool IsTouch { get; init; }

        /// <summary>The lane that was let go, or -1.</summary>
        public int Release { get; init; }

        public bool IsEqual(int key, int key2) => (Key, Key2) == (key, key2);

        public string GetCvsStr() => string.Create(CultureInfo.InvariantCulture, $"{Time},{Key},{Key2},");
    }
}
