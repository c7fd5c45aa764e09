namespace Tivane;

/// <summary>How an idol is rated. All else about her stands in <see cref="CharacterMstStruct"/>.</summary>
public sealed class BookProfileStruct : BaseStruct
{
    public string CharacterId = "";
    public BookViewpointList ViewpointList = new();

    public override string Key => CharacterId;
}

public sealed class BookProfileList : BaseList<BookProfileStruct>;

public sealed class BookViewpointStruct : BaseStruct
{
    /// <summary>The id of its name.</summary>
    public string Viewpoint = "";

    /// <summary>In stars.</summary>
    public int Value;
}

public sealed class BookViewpointList : BaseList<BookViewpointStruct>;
