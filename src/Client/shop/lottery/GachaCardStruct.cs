namespace Tivane;

/// <summary>A drawn card, with the idol's voice line for its reveal.</summary>
public sealed class GachaCardStruct : BaseStruct
{
    public CardStruct Card = new();

    /// <summary>Sound cue of the idol's voice line.</summary>
    public string VoiceId = "";

    /// <summary>Text id of the idol's voice line.</summary>
    public string Text = "";

    /// <summary>Whether the player gets this card for the first time.</summary>
    public bool IsNew;
}

public sealed class GachaCardList : BaseList<GachaCardStruct>;
