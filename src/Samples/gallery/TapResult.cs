namespace Tivane;

/// <summary>A rating in the <see cref="TapGame"/>, such as "Perfect", with its points.</summary>
public sealed class TapResult
{
    public string Text = "";
    public Color Color;

    /// <summary>Largest distance between tap and beat with which the player gets this rating, in seconds.</summary>
    public float Within;

    /// <summary>Points for the tap. With 0, the combo ends.</summary>
    public int Points;
}
