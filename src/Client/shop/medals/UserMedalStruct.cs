using System.Globalization;

namespace Tivane;

/// <summary>The number of the player's medals, without their other currencies.</summary>
public sealed class UserMedalStruct : BaseStruct
{
    public int Medal;

    public override string Key => Medal.ToString(CultureInfo.InvariantCulture);
}
