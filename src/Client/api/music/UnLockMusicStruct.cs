namespace Tivane;

/// <summary>A song that the player has just unlocked.</summary>
public sealed class UnLockMusicStruct : BaseStruct
{
    /// <summary>The name of the song's jacket picture.</summary>
    public string Icon = "";
    public string Title = "";
    public string Singer = "";
}

public sealed class UnLockMusicList : BaseList<UnLockMusicStruct>;
