namespace Tivane;

/// <summary>A great moment of a story.</summary>
public sealed class BookStillStruct : BaseStruct
{
    public string StillId = "";

    /// <summary>A text id.</summary>
    public string Title = "";
    public string ScenarioId = "";
    public bool IsUnlocked;

    /// <summary>How it opens, in plain words.</summary>
    public string Description = "";
    public bool IsNew;

    public override string Key => StillId;
}

public sealed class BookStillList : BaseList<BookStillStruct>;
