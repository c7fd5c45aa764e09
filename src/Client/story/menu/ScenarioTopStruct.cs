namespace Tivane;

/// <summary>Requests the lists of all stories. The server sends the lists along with the reply, as records of their own.</summary>
public sealed class ScenarioTopStruct : BaseStruct
{
    /// <summary>Whether the player has not chosen a part of the main story yet.</summary>
    public bool IsFirstAccess;
}

/// <summary>Reports to the server that the player has chosen a part of the main story for the first time.</summary>
public sealed class MainScenarioFirstAccessStruct : BaseStruct
{
    public int PartNo;

    public MainScenarioFirstAccessStruct()
    {
    }

    public MainScenarioFirstAccessStruct(int partNo) => PartNo = partNo;
}
