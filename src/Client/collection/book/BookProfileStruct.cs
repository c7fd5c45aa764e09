namespace Tivane;

/// <summary>An idol's ratings in several categories. All other facts about her are in <see cref="CharacterMstStruct"/>.</summary>
public sealed class BookProfileStruct : BaseStruct
{
    public string CharacterId = "";
    public BookViewpointList ViewpointList = new();

    public override string Key => CharacterId;
}

public sealed class BookProfileList : BaseList<BookProfileStruct>;

public sealed class BookViewpointStruct : BaseStruct
{
    /// <summary>Text id of the category in which the idol is rated.</summary>
    public string Viewpoint = "";

    /// <summary>The idol's rating in this category: the number of stars.</summary>
    public int Value;
}

public sealed class BookViewpointList : BaseList<BookViewpointStruct>;
