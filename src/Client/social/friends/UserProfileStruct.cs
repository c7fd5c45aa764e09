namespace Tivane;

/// <summary>What the player tells others of himself.</summary>
public sealed class UserProfileStruct : BaseStruct
{
    public string Comments = "";
}

/// <summary>The reply has the name that counts from now on.</summary>
public sealed class UpdateUserNicknameStruct : BaseStruct
{
    public string Nickname = "";
}

/// <summary>The reply has the words that count from now on.</summary>
public sealed class UpdateUserCommentsStruct : BaseStruct
{
    public string Comments = "";
}
