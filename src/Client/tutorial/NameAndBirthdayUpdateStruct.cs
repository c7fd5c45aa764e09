namespace Tivane;

/// <summary>The names and the birthday that a new player has entered.</summary>
public sealed class NameAndBirthdayUpdateStruct(string firstName, string familyName, string nickname, string birthDay) : BaseStruct
{
    public string FirstName = firstName;
    public string FamilyName = familyName;
    public string Nickname = nickname;

    /// <summary>The start of the birthday in the year 2000, in the device's time zone, as Unix time in seconds.</summary>
    public string BirthDay = birthDay;

    public NameAndBirthdayUpdateStruct() : this("", "", "", "") { }
}
