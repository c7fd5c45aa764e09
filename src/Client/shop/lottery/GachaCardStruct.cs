namespace Tivane;

/// <summary>A card that was drawn, and what she says as she comes.</summary>
public sealed class GachaCardStruct : BaseStruct
{
    public CardStruct Card = new();

    /// <summary>The cue of her line.</summary>
    public string VoiceId = "";

    /// <summary>Its text id.</summary>
    public string Text = "";

    /// <summary>The player has never had her.</summary>
    public bool IsNew;
}

public sealed class GachaCardList : BaseList<GachaCardStruct>;
