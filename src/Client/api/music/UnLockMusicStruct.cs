namespace Tivane;

/// <summary>A song that can be played from now on.</summary>
public sealed class UnLockMusicStruct : BaseStruct
{
    /// <summary>The name of its jacket.</summary>
    public string Icon = "";
    public string Title = "";
    public string Singer = "";
}

public sealed class UnLockMusicList : BaseList<UnLockMusicStruct>;
