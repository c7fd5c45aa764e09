namespace Tivane;

/// <summary>What a tap earns in the <see cref="TapGame"/>.</summary>
public sealed class TapResult
{
    public string Text = "";
    public Color Color;

    /// <summary>The most seconds that it may miss the beat by.</summary>
    public float Within;

    /// <summary>Without any, the combo ends.</summary>
    public int Points;
}
