namespace Tivane.Engine;

/// <summary>Which keys are held, by the same rule as for touches: a press lasts at least a frame.</summary>
internal sealed class Keyboard
{
    private readonly bool[] held = new bool[Enum.GetValues<KeyCode>().Length];
    private readonly int[] downFrames = new int[Enum.GetValues<KeyCode>().Length];
    private readonly int[] waitFrames = new int[Enum.GetValues<KeyCode>().Length];

    public bool IsHeld(KeyCode key) => held[(int)key];

    public bool WentDown(KeyCode key) => downFrames[(int)key] == Game.Time.Frame;

    public bool MustWait(KeyCode key, bool isDown)
    {
        if (!isDown && held[(int)key] && WentDown(key)) waitFrames[(int)key] = Game.Time.Frame;
        return waitFrames[(int)key] == Game.Time.Frame;
    }

    public void Press(KeyPress press)
    {
        if (held[(int)press.Key]) return;
        held[(int)press.Key] = true;
        downFrames[(int)press.Key] = Game.Time.Frame;
    }

    public void Release(KeyCode key) => held[(int)key] = false;
}
