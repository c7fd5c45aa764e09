namespace Tivane;

/// <summary>A line that an idol has for the player.</summary>
public sealed class BookVoiceStruct : BaseStruct
{
    /// <summary>Its cue.</summary>
    public string VoiceId = "";
    public string CharacterId = "";

    /// <summary>Text ids of when she says it, and of her words.</summary>
    public string Title = "", Text = "";
    public bool IsUnlocked;

    /// <summary>How it opens, in plain words.</summary>
    public string Description = "";
    public bool IsNew;

    public override string Key => VoiceId;
}

public sealed class BookVoiceList : BaseList<BookVoiceStruct>;
