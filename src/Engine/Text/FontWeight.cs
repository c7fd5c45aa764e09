namespace Tivane.Engine;

/// <summary>Thickness of letters, from light to heavy.</summary>
public enum FontWeight : byte
{
    Medium,
    Bold,
    ExtraBold,
}
