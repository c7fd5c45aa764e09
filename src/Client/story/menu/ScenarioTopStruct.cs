namespace Tivane;

public sealed class ScenarioTopStruct : BaseStruct
{
    /// <summary>The player has never chosen a part of the main story.</summary>
    public bool IsFirstAccess;
}

/// <summary>Tells that the player has chosen a part.</summary>
public sealed class MainScenarioFirstAccessStruct : BaseStruct
{
    public int PartNo;

    public MainScenarioFirstAccessStruct()
    {
    }

    public MainScenarioFirstAccessStruct(int partNo) => PartNo = partNo;
}
