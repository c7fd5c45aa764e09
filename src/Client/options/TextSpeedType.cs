namespace Tivane;

/// <summary>How fast texts appear that somebody says.</summary>
public enum TextSpeedType
{
    None = 0,
    VerySlow = 1,
    Slow = 2,
    Normal = 3,
    Fast = 4,
    Moment = 5,
}
