namespace Tivane.SampleServer;

/// <summary>The live that the player has started last, with everything that was chosen for it. The next live begins with the same choices.</summary>
internal sealed class StartedLive
{
    /// <summary>
    /// Whether the live's result is still expected. It no longer is when the player looks for another song or selects a unit again.
    /// </summary>
    public bool IsOpen;

    /// <summary>Id of the song at the chosen difficulty, a row of <see cref="Playmusic"/>.</summary>
    public string PlaymusicId = "";
    public int DeckIndex = 1;

    /// <summary>Id of the player whose card helps in the live. It is already set when the player selects a unit. Empty for nobody.</summary>
    public string SupporterId = "";

    /// <summary>Ids of the items that the player has used up for the live.</summary>
    public List<string> Items = [];

    /// <summary>The boost that the player has chosen. It multiplies the live's stamina and rewards by its value plus 1.</summary>
    public LiveBoostType Boost;

    /// <summary>Whether the game plays the notes by itself.</summary>
    public bool IsAuto;

    /// <summary>The stamina that the live has cost, including its boost.</summary>
    public int Stamina;
}
