namespace Tivane;

public sealed class TutorialProgressStruct : BaseStruct
{
    public TutorialProgress TutorialProgress;

    public override string Key => TutorialProgress.ToString();
}

/// <summary>Asks the server to keep another progress.</summary>
public sealed class TutorialProgressUpdateStruct(int tutorialProgress) : BaseStruct
{
    public int TutorialProgress = tutorialProgress;

    public TutorialProgressUpdateStruct() : this(0) { }
}
