namespace Tivane;

/// <summary>An item that the player uses in a live.</summary>
public class LiveItemStruct : BaseStruct
{
    public string ItemId = "";
    public ItemEffectType EffectType;

    /// <summary>
    /// For ScoreUp, in ten-thousandths: 1000 gives 10 % more points. For DecisionConfirm, milliseconds of the song in which every judgement is
    /// perfect.
    /// </summary>
    public int EffectValue;

    public override string Key => ItemId;
}

public class LiveItemList : BaseList<LiveItemStruct>;
