namespace Tivane.Engine;

/// <summary>Everything that is heard.</summary>
public sealed class Sound
{
    public CueSheets Sheets { get; } = new();
}
