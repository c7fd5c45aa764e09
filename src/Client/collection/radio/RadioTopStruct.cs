namespace Tivane;

/// <summary>Data of the radio's main screen: the current show, past shows, and the call for letters to the next show.</summary>
public sealed class RadioTopStruct : BaseStruct
{
    public RadioStruct Radio = new();
    public RadioList PastRadioList = new();
    public RadioRecruitmentStruct Recruitment = new();
}

/// <summary>A radio show, without its lines. These are in <see cref="RadioPlayStruct"/>.</summary>
public sealed class RadioStruct : BaseStruct
{
    /// <summary>Empty if there is no radio show to listen to.</summary>
    public string RadioId = "";

    /// <summary>Number of the show, as the player sees it.</summary>
    public int RadioNo;

    /// <summary>Text id of the radio show's theme, like the subtitle below. Both may be empty.</summary>
    public string Theme = "";
    public string Subtitle = "";

    /// <summary>When the radio show starts: Unix time in seconds, as text.</summary>
    public string StartDate = "";

    /// <summary>Ids of the idols who talk in the radio show, in the order in which they are shown.</summary>
    public List<string> CharacterIdList = [];
    public bool IsNew;

    public override string Key => RadioId;
}

public sealed class RadioList : BaseList<RadioStruct>;

/// <summary>The call for letters to the next radio show.</summary>
public sealed class RadioRecruitmentStruct : BaseStruct
{
    /// <summary>Id of the show for which letters are collected.</summary>
    public string RadioId = "";

    /// <summary>Text id of the theme on which listeners can write letters to the next radio show.</summary>
    public string Theme = "";
    public string Description = "";

    /// <summary>Id of the idol who asks for letters to the radio show.</summary>
    public string CharacterId = "";

    /// <summary>Prize for the player whose letter is read. Only its first item is shown.</summary>
    public PresentStruct Present = new();
    public string PresentDescription = "";

    /// <summary>
    /// Start and end of the period in which letters to the radio show are accepted, both inclusive. Unix times in seconds, as text.
    /// </summary>
    public string StartDate = "";
    public string EndDate = "";

    /// <summary>Whether the player has already sent a letter to this show.</summary>
    public bool IsPosted;
}
