namespace Tivane;

/// <summary>The picture that shows from a moment on.</summary>
public struct TimeKeyPair
{
    /// <summary>Seconds from the start.</summary>
    public float Sec;
    public string Key;
}
