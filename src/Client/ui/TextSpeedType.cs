namespace Tivane;

/// <summary>How fast the spoken texts of stories appear, letter by letter.</summary>
public enum TextSpeedType
{
    /// <summary>For <see cref="OptionHelper.GetTextSpeed"/>: the speed that the player has chosen in the options.</summary>
    None = 0,
    VerySlow = 1,
    Slow = 2,
    Normal = 3,
    Fast = 4,
    Moment = 5,
}
