namespace Tivane.Engine;

/// <summary>
/// Tracks which keys are held. Each press lasts at least one frame, as for touches, so that code which checks once a frame can see it.
/// </summary>
internal sealed class Keyboard
{
    private readonly bool[] held = new bool[Enum.GetValues<KeyCode>().Length];
    private readonly int[] downFrames = new int[Enum.GetValues<KeyCode>().Length];

    /// <summary>For each key, the last frame in which one of its events was postponed to the next frame.</summary>
    private readonly int[] waitFrames = new int[Enum.GetValues<KeyCode>().Length];

    /// <summary>The keys pressed and released in this frame, in the order of these events.</summary>
    public List<KeyMove> Moves { get; } = [];

    public bool IsHeld(KeyCode key) => held[(int)key];

    public bool WentDown(KeyCode key) => downFrames[(int)key] == Game.Time.Frame;

    /// <summary>
    /// Whether an event has to be postponed to the next frame. If a key would be released in the frame in which it was pressed, its release and all
    /// later events of the key are postponed.
    /// </summary>
    public bool MustWait(KeyCode key, bool isDown)
    {
        if (!isDown && held[(int)key] && WentDown(key)) waitFrames[(int)key] = Game.Time.Frame;
        return waitFrames[(int)key] == Game.Time.Frame;
    }

    public void Press(KeyCode key, double time)
    {
        if (held[(int)key]) return;
        held[(int)key] = true;
        downFrames[(int)key] = Game.Time.Frame;
        Moves.Add(new(key, true, time));
    }

    public void Release(KeyCode key, double time)
    {
        if (!held[(int)key]) return;
        held[(int)key] = false;
        Moves.Add(new(key, false, time));
    }
}
