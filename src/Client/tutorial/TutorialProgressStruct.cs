namespace Tivane;

public sealed class TutorialProgressStruct : BaseStruct
{
    public TutorialProgress TutorialProgress;

    public override string Key => TutorialProgress.ToString();
}

/// <summary>Asks the server to store the player's progress in the tutorial.</summary>
public sealed class TutorialProgressUpdateStruct(int tutorialProgress) : BaseStruct
{
    public int TutorialProgress = tutorialProgress;

    public TutorialProgressUpdateStruct() : this(0) { }
}
