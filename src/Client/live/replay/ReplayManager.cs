using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Remembers which lanes were pressed in a live, and presses them again in a later one. Only the two lanes count that a live looks at; what was
/// touched anew and what was let go follows from those that come and go.
/// </summary>
public sealed class ReplayManager : Component
{
    /// <summary>Where recordings would lie while they are worked on, and among what is built in.</summary>
    public const string ResDir = "/Resources/ReplayData/", LoadDir = "ReplayData/";

    /// <summary>Recordings stay in memory; the log names the file that one would have.</summary>
    private const string FileName = "TestReplay", CsvExp = ".csv";

    /// <summary>The last recording, in the order of time. It outlives its live, for the next one to play.</summary>
    private static readonly List<ReplayKeyAtom> keyList = new(4096);

    private int playIndex = -1;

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

    /// <summary>Takes down what is pressed in a frame, if it differs from the one before.</summary>
    /// <param name="time">Of the music, in milliseconds.</param>
    /// <param name="key">The lane that was pressed last; -1 for none.</param>
    /// <param name="key2">The one before.</param>
    public void Recording(long time, int key, int key2)
    {
        if (IsNowRec() && (keyList.Count == 0 || !keyList[^1].IsEqual(key, key2))) keyList.Add(new(time, key, key2));
    }

    public void FinishRec()
    {
        if (!IsNowRec()) return;
        Game.Log.Line($"FileName::{Path.Combine(AssetBundleHelper.GetEmbedPath(), FileName + CsvExp)}");
        Status = State.None;
    }

    public void StartPlayKey()
    {
        if (Status == State.None) (Status, playIndex) = (State.Play, -1);
    }

    /// <summary>Puts the recorded touches in the place of the real ones. Each change has a frame of its own, so that a long frame swallows no touch.</summary>
    /// <param name="time">Of the music, in milliseconds.</param>
    /// <param name="keys">The two touches of the frame.</param>
    public void Playing(long time, SoundGameSystem.KeyInfo[] keys)
    {
        if (!IsNowPlay()) return;
        var before = NowKeyAtom;
        if (playIndex + 1 < keyList.Count && keyList[playIndex + 1].Time <= time) playIndex++;
        var now = NowKeyAtom;
        foreach (var key in keys) key.Init();
        (keys[0].Press, keys[1].Press) = (now.Key, now.Key2);
        // Judged by when they came then, whatever the frames are like now.
        if (now != before) keys[0].Late = keys[1].Late = (time - now.Time) / 1000f;
        keys[0].Trigger = IsNew(now.Key, before);
        // The older finger moves up when a newer one leaves, and has touched nothing then.
        keys[1].Trigger = keys[0].Trigger && IsNew(now.Key2, before);
        var slot = 0;
        if (IsNew(before.Key, now)) keys[slot++].Release = before.Key;
        if (IsNew(before.Key2, now)) keys[slot].Release = before.Key2;
    }

    public void FinishPlay()
    {
        if (IsNowPlay()) Status = State.None;
    }

    private ReplayKeyAtom NowKeyAtom => playIndex < 0 ? new(0, -1, -1) : keyList[playIndex];

    private static bool IsNew(int lane, ReplayKeyAtom other) => lane >= 0 && lane != other.Key && lane != other.Key2;

    /// <summary>The lanes that are pressed from a time on.</summary>
    public readonly record struct ReplayKeyAtom(long Time, int Key, int Key2)
    {
        public bool IsEqual(int key, int key2) => (Key, Key2) == (key, key2);

        public string GetCvsStr() => string.Create(CultureInfo.InvariantCulture, $"{Time},{Key},{Key2},");
    }
}
