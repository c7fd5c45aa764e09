namespace Tivane;

/// <summary>An image of an animation, such as a mouth shape, and the time from which it is shown.</summary>
public struct TimeKeyPair
{
    /// <summary>Seconds from the beginning of the animation.</summary>
    public float Sec;
    public string Key;
}
