namespace QIR.CORVANTE;

/// <summary>Whether the game behaves as on a smartphone (SP) or as the browser version on a PC. Exactly one of the two properties is true.</summary>
public static class PlatformHelper
{
    public static bool IsSP => Game.Device.IsPhone;

    public static bool IsPC => !IsSP;
}
