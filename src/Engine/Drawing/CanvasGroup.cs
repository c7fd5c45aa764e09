namespace Tivane.Engine;

/// <summary>Fades everything below as one value, and decides whether it takes touches.</summary>
public sealed class CanvasGroup : Component
{
    [FromScene] public float Alpha { get; set; } = 1;

    /// <summary>False switches off all controls below.</summary>
    [FromScene] public bool Interactable { get; set; } = true;

    /// <summary>False lets touches through to what lies behind.</summary>
    [FromScene] public bool BlocksTouches { get; set; } = true;

    /// <summary>Groups further up don't count for this one.</summary>
    [FromScene] public bool IgnoresParents { get; set; }
}
