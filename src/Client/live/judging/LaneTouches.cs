namespace Tivane;

/// <summary>What fingers and keys do on the lanes, in the order in which it happened, each with its own moment.</summary>
internal sealed class LaneTouches
{
    private readonly List<(double Time, int Lane, bool IsDown)> waiting = [];

    /// <summary>A lane for each finger and key that holds it, the latest last.</summary>
    private readonly List<int> held = [];

    /// <summary>When the next one came, compared with <see cref="Time.RealMoment"/>; none when all have been taken.</summary>
    public double? Next => waiting.Count > 0 ? waiting[0].Time : null;

    public void Add(double time, int lane, bool isDown)
    {
        var place = waiting.Count;
        while (place > 0 && waiting[place - 1].Time > time) place--;
        waiting.Insert(place, (time, lane, isDown));
    }

    /// <summary>Takes the next one, and tells what the notes see of it: the two lanes that were pressed last, and what has changed.</summary>
    public void Take(SoundGameSystem.KeyInfo[] keys)
    {
        var (_, lane, isDown) = waiting[0];
        waiting.RemoveAt(0);
        // It may have come before the live did.
        var isKnown = isDown || held.Remove(lane);
        if (isDown) held.Add(lane);
        Show(keys);
        keys[0].Trigger = isDown;
        if (!isDown && isKnown && !held.Contains(lane)) keys[0].Release = lane;
    }

    public void Clear() => waiting.Clear();

    /// <summary>Nobody minds what has changed, only what is held now.</summary>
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
