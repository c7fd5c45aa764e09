using System.Globalization;

namespace Tivane;

/// <summary>
/// The number of the player's medals, without their other currencies. No screen uses this record: <see cref="UserMoneyStruct"/> contains the medals
/// too.
/// </summary>
public sealed class UserMedalStruct : BaseStruct
{
    public int Medal;

    public override string Key => Medal.ToString(CultureInfo.InvariantCulture);
}
