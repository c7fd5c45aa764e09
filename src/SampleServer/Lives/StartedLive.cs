namespace Tivane.SampleServer;

/// <summary>The last live that a player has paid for, and all that he took on stage. His next way there begins with the same choices.</summary>
internal sealed class StartedLive
{
    /// <summary>It is on stage, and its result is awaited. Whoever looks for a song or chooses a deck anew has left it.</summary>
    public bool IsOpen;
    public string PlaymusicId = "";
    public int DeckIndex = 1;

    /// <summary>The other player who helps, named already when the deck is chosen. Empty for nobody.</summary>
    public string SupporterId = "";
    public List<string> Items = [];
    public LiveBoostType Boost;
    public bool IsAuto;

    /// <summary>All that was taken for it, with the boost.</summary>
    public int Stamina;
}
