namespace Tivane.Engine;

/// <summary>How the colours of a drawn picture are combined with those behind it.</summary>
public enum Blend
{
    Normal,

    /// <summary>Adds the picture's colours to those behind it, which get brighter.</summary>
    Add,

    /// <summary>
    /// Makes the colours behind the picture brighter, but less so the closer they are to white, so that light areas keep their details.
    /// </summary>
    Screen,

    /// <summary>Multiplies the colours behind the picture by its own, which makes them darker, like a coloured glass.</summary>
    Multiply,
}
