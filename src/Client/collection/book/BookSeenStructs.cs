namespace Tivane;

/// <summary>Cards that the player has looked at for the first time.</summary>
public sealed class BookCardDisplayUpdateStruct : BaseStruct
{
    public List<string> CardIdList = [];

    public BookCardDisplayUpdateStruct() { }

    public BookCardDisplayUpdateStruct(List<string> cardIdList) => CardIdList = cardIdList;
}

/// <summary>Lines that he has heard for the first time.</summary>
public sealed class BookVoicePlayUpdateStruct : BaseStruct
{
    public List<string> VoiceIdList = [];

    public BookVoicePlayUpdateStruct() { }

    public BookVoicePlayUpdateStruct(List<string> voiceIdList) => VoiceIdList = voiceIdList;
}

/// <summary>Stills that he has looked at for the first time.</summary>
public sealed class BookStillDisplayUpdateStruct : BaseStruct
{
    public List<string> StillIdList = [];

    public BookStillDisplayUpdateStruct() { }

    public BookStillDisplayUpdateStruct(List<string> stillIdList) => StillIdList = stillIdList;
}
