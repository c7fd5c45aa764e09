namespace Tivane;

/// <summary>What is said in a show. A request has its id alone.</summary>
public sealed class RadioPlayStruct(string radioId) : BaseStruct
{
    public string RadioId = radioId;

    /// <summary>The player has never heard it to its end.</summary>
    public bool IsNew;

    /// <summary>His letter is read in it.</summary>
    public bool IsAdopted;

    /// <summary>What he gets for the first time: one thing for his letter, or all of these for listening.</summary>
    public PresentStruct Present = new();
    public RadioTalkList RadioTalkList = new();

    public RadioPlayStruct() : this("") { }
}

public sealed class RadioTalkStruct : BaseStruct
{
    public int DisplayOrder;
    public RadioCharacterPosition Position;
    public string CharacterId = "";

    /// <summary>A text id.</summary>
    public string Text = "";

    /// <summary>The cue, with the speaker's number as its fourth and fifth characters; "0" for a line that nobody speaks.</summary>
    public string VoiceId = "0";

    public bool IsVoiced => APIHelper.IsSettingId(VoiceId);

    public override string Key => $"{DisplayOrder}";
}

public sealed class RadioTalkList : BaseList<RadioTalkStruct>;

/// <summary>At which side a line stands.</summary>
public enum RadioCharacterPosition
{
    Left = 1,
    Right = 2,
}

/// <summary>Tells the server that a show has been heard.</summary>
public sealed class RadioFirstPlayStruct(string radioId) : BaseStruct
{
    public string RadioId = radioId;

    public RadioFirstPlayStruct() : this("") { }
}

/// <summary>A listener's letter to a show.</summary>
public sealed class RadioPostStruct(string radioId, string text, bool isAnonymous) : BaseStruct
{
    public string RadioId = radioId;
    public string Text = text;
    public bool IsAnonymous = isAnonymous;

    public RadioPostStruct() : this("", "", false) { }
}
