namespace Tivane;

/// <summary>The comment on the player's pass.</summary>
public sealed class UserProfileStruct : BaseStruct
{
    public string Comments = "";
}

/// <summary>Changes the player's name. The reply contains the name as stored by the server, which may have shortened it.</summary>
public sealed class UpdateUserNicknameStruct : BaseStruct
{
    public string Nickname = "";
}

/// <summary>Changes the comment on the player's pass. The reply contains the comment as stored by the server, which may have shortened it.</summary>
public sealed class UpdateUserCommentsStruct : BaseStruct
{
    public string Comments = "";
}
