namespace Tivane;

/// <summary>What a new player tells of himself.</summary>
public sealed class NameAndBirthdayUpdateStruct(string firstName, string familyName, string nickname, string birthDay) : BaseStruct
{
    public string FirstName = firstName;
    public string FamilyName = familyName;
    public string Nickname = nickname;

    /// <summary>The first moment of the day in the year 2000, in Unix seconds.</summary>
    public string BirthDay = birthDay;

    public NameAndBirthdayUpdateStruct() : this("", "", "", "") { }
}
