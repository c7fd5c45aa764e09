namespace Tivane;

/// <summary>A queue of the touches and key presses on the lanes, sorted by their times.</summary>
internal sealed class LaneTouches
{
    private readonly List<(double Time, int Lane, bool IsDown)> waiting = [];

    /// <summary>The lane of each finger and key that is pressed now, the latest press last.</summary>
    private readonly List<int> held = [];

    /// <summary>
    /// Time of the next queued press or release, in seconds on the clock of <see cref="Time.RealMoment"/>; null if the queue is empty.
    /// </summary>
    public double? Next => waiting.Count > 0 ? waiting[0].Time : null;

    public void Add(double time, int lane, bool isDown)
    {
        var place = waiting.Count;
        while (place > 0 && waiting[place - 1].Time > time) place--;
        waiting.Insert(place, (time, lane, isDown));
    }

    /// <summary>
    /// Takes the next press or release from the queue and writes the result to <paramref name="keys"/>: the two lanes that were pressed last, and
    /// what has just changed.
    /// </summary>
    public void Take(SoundGameSystem.KeyInfo[] keys)
    {
        var (_, lane, isDown) = waiting[0];
        waiting.RemoveAt(0);
        // A release without a recorded press is possible: the finger may have touched the lane before the live began.
        var isKnown = isDown || held.Remove(lane);
        if (isDown) held.Add(lane);
        Show(keys);
        keys[0].Trigger = isDown;
        if (!isDown && isKnown && !held.Contains(lane)) keys[0].Release = lane;
    }

    public void Clear() => waiting.Clear();

    /// <summary>
    /// Removes all presses and releases from the queue, so that they hit no note. <paramref name="keys"/> gets only the lanes that are still held.
    /// </summary>
    public void Skip(SoundGameSystem.KeyInfo[] keys)
    {
        while (waiting.Count > 0) Take(keys);
        Show(keys);
    }

    private void Show(SoundGameSystem.KeyInfo[] keys)
    {
        foreach (var key in keys) key.Init();
        for (var i = held.Count - 1; i >= 0 && keys[1].Press < 0; i--)
            if (held[i] != keys[0].Press) (keys[0].Press < 0 ? keys[0] : keys[1]).Press = held[i];
    }
}
