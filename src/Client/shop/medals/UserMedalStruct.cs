using System.Globalization;

namespace Tivane;

/// <summary>
/// The number of the player's medals, without their other currencies. This record is unused, because <see cref="UserMoneyStruct"/> contains the
/// medals too. It stays because it is one of the game's published records.
/// </summary>
public sealed class UserMedalStruct : BaseStruct
{
    public int Medal;

    /// <summary>Has no effect: keys only identify the elements of lists, and there is no list of these records.</summary>
    public override string Key => Medal.ToString(CultureInfo.InvariantCulture);
}
