namespace Tivane;

/// <summary>The show that can be heard, and the call for letters to the next one.</summary>
public sealed class RadioTopStruct : BaseStruct
{
    public RadioStruct Radio = new();
    public RadioList PastRadioList = new();
    public RadioRecruitmentStruct Recruitment = new();
}

public sealed class RadioStruct : BaseStruct
{
    /// <summary>Empty when there is nothing to be heard.</summary>
    public string RadioId = "";
    public int RadioNo;

    /// <summary>A text id like the subtitle; either may be empty.</summary>
    public string Theme = "";
    public string Subtitle = "";

    /// <summary>In Unix seconds.</summary>
    public string StartDate = "";

    /// <summary>Who talks, in the order in which they are shown.</summary>
    public List<string> CharacterIdList = [];
    public bool IsNew;

    public override string Key => RadioId;
}

public sealed class RadioList : BaseList<RadioStruct>;

public sealed class RadioRecruitmentStruct : BaseStruct
{
    /// <summary>The show that the letters are for.</summary>
    public string RadioId = "";

    /// <summary>A text id like the descriptions.</summary>
    public string Theme = "";
    public string Description = "";

    /// <summary>Who asks for them.</summary>
    public string CharacterId = "";

    /// <summary>For the writer whose letter is read; the first thing in it is shown.</summary>
    public PresentStruct Present = new();
    public string PresentDescription = "";

    /// <summary>In Unix seconds; both belong to the period.</summary>
    public string StartDate = "";
    public string EndDate = "";

    /// <summary>The player has written already.</summary>
    public bool IsPosted;
}
