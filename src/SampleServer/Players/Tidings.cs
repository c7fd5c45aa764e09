namespace Tivane.SampleServer;

/// <summary>What a player still has to hear at home. Answers get lost: he has heard one when he goes on asking for other things.</summary>
internal sealed class Tidings
{
    /// <summary>On how many days he has come without hearing what they have brought him.</summary>
    public int Days;

    /// <summary>The news that he knows.</summary>
    public HashSet<string> Known = [];

    /// <summary>The news in the last answer; empty when it tells none, nothing when no answer is on its way.</summary>
    public string? OnTheWay;

    public void Arrive()
    {
        if (OnTheWay is null) return;
        if (OnTheWay.Length > 0) Known.Add(OnTheWay);
        (Days, OnTheWay) = (0, null);
    }
}
