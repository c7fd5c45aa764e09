namespace QIR.CORVANTE;

/// <summary>Whether the client plays the part of a phone or of a PC; exactly one of the two is true.</summary>
public static class PlatformHelper
{
    public static bool IsSP => Game.Device.IsPhone;

    public static bool IsPC => !IsSP;
}
