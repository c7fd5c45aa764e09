using System.Globalization;

namespace Tivane;

/// <summary>The player's medals by themselves.</summary>
public sealed class UserMedalStruct : BaseStruct
{
    public int Medal;

    public override string Key => Medal.ToString(CultureInfo.InvariantCulture);
}
