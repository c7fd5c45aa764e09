namespace Tivane;

/// <summary>Request: tells the server which new cards the player has looked at, so that they are no longer marked as new.</summary>
public sealed class BookCardDisplayUpdateStruct : BaseStruct
{
    public List<string> CardIdList = [];

    public BookCardDisplayUpdateStruct() { }

    public BookCardDisplayUpdateStruct(List<string> cardIdList) => CardIdList = cardIdList;
}

/// <summary>Request: tells the server which new voice lines the player has heard, so that they are no longer marked as new.</summary>
public sealed class BookVoicePlayUpdateStruct : BaseStruct
{
    public List<string> VoiceIdList = [];

    public BookVoicePlayUpdateStruct() { }

    public BookVoicePlayUpdateStruct(List<string> voiceIdList) => VoiceIdList = voiceIdList;
}

/// <summary>
/// Request: tells the server which new stills (pictures from stories) the player has looked at, so that they are no longer marked as new.
/// </summary>
public sealed class BookStillDisplayUpdateStruct : BaseStruct
{
    public List<string> StillIdList = [];

    public BookStillDisplayUpdateStruct() { }

    public BookStillDisplayUpdateStruct(List<string> stillIdList) => StillIdList = stillIdList;
}
