namespace Tivane;

/// <summary>A still: a full-screen picture from an important moment of a story.</summary>
public sealed class BookStillStruct : BaseStruct
{
    public string StillId = "";

    /// <summary>Text id of the still's title.</summary>
    public string Title = "";
    public string ScenarioId = "";
    public bool IsUnlocked;

    /// <summary>Says how the player unlocks the still (a picture from a story). This is the text itself, not a text id.</summary>
    public string Description = "";
    public bool IsNew;

    public override string Key => StillId;
}

public sealed class BookStillList : BaseList<BookStillStruct>;
