namespace Tivane.Engine;

/// <summary>How heavy letters are, from light to heavy.</summary>
public enum FontWeight : byte
{
    Medium,
    Bold,
    ExtraBold,
}
