namespace Tivane;

/// <summary>Lines and reward of a radio show. The client requests them by sending this record with only the show's id.</summary>
public sealed class RadioPlayStruct(string radioId) : BaseStruct
{
    public string RadioId = radioId;

    /// <summary>Whether the player has never heard the radio show to its end.</summary>
    public bool IsNew;

    /// <summary>Whether the player's letter is read in this radio show.</summary>
    public bool IsAdopted;

    /// <summary>
    /// Reward for hearing the radio show to its end for the first time. If the player's letter is read, this is the prize for the letter instead.
    /// </summary>
    public PresentStruct Present = new();
    public RadioTalkList RadioTalkList = new();

    public RadioPlayStruct() : this("") { }
}

public sealed class RadioTalkStruct : BaseStruct
{
    public int DisplayOrder;
    public RadioCharacterPosition Position;
    public string CharacterId = "";

    /// <summary>Text id of the spoken words.</summary>
    public string Text = "";

    /// <summary>Name of the line's sound cue, whose fourth and fifth characters are the speaker's number. "0" for a line without voice.</summary>
    public string VoiceId = "0";

    public bool IsVoiced => APIHelper.IsSettingId(VoiceId);

    public override string Key => $"{DisplayOrder}";
}

public sealed class RadioTalkList : BaseList<RadioTalkStruct>;

/// <summary>Side of the screen on which a line's speech bubble is shown.</summary>
public enum RadioCharacterPosition
{
    Left = 1,
    Right = 2,
}

/// <summary>Request: tells the server that the player has heard a show to its end for the first time.</summary>
public sealed class RadioFirstPlayStruct(string radioId) : BaseStruct
{
    public string RadioId = radioId;

    public RadioFirstPlayStruct() : this("") { }
}

/// <summary>Request: sends the player's letter to a radio show.</summary>
public sealed class RadioPostStruct(string radioId, string text, bool isAnonymous) : BaseStruct
{
    public string RadioId = radioId;
    public string Text = text;
    public bool IsAnonymous = isAnonymous;

    public RadioPostStruct() : this("", "", false) { }
}
