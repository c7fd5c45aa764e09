namespace Tivane;

/// <summary>A letter from a fan to an idol.</summary>
public sealed class LetterStruct : BaseStruct
{
    public string LetterId = "";
    public string CharacterId = "";
    public string Sender = "";
    public string Words = "";
    public bool IsAnswered;

    public override string Key => LetterId;
}

public sealed class LetterList : BaseList<LetterStruct>;
