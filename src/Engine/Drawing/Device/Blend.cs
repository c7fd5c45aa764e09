namespace Tivane.Engine;

/// <summary>How what is drawn meets what lies behind.</summary>
public enum Blend
{
    Normal,

    /// <summary>Adds light.</summary>
    Add,

    /// <summary>Adds light that never gets brighter than white.</summary>
    Screen,

    /// <summary>Darkens, as a coloured glass does.</summary>
    Multiply,
}
