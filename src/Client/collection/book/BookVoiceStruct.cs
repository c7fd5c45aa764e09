namespace Tivane;

/// <summary>A spoken line in an idol's file.</summary>
public sealed class BookVoiceStruct : BaseStruct
{
    /// <summary>Name of the spoken line's sound cue.</summary>
    public string VoiceId = "";
    public string CharacterId = "";

    /// <summary>Text ids of the occasion on which the idol says the line, and of its words.</summary>
    public string Title = "", Text = "";
    public bool IsUnlocked;

    /// <summary>Says how the player unlocks the spoken line. This is the text itself, not a text id.</summary>
    public string Description = "";
    public bool IsNew;

    public override string Key => VoiceId;
}

public sealed class BookVoiceList : BaseList<BookVoiceStruct>;
