namespace Tivane.SampleServer;

/// <summary>A row of the other players whom everybody meets here: in rankings, and wherever help is wanted.</summary>
internal sealed class OtherPlayer
{
    public string PlayerId = "";
    public string Nickname = "";
    public int Rank;

    /// <summary>How well they play, in percent of a flawless song.</summary>
    public int Talent;

    /// <summary>Everybody's friend from the beginning.</summary>
    public bool IsFriend;

    /// <summary>The first is the favourite.</summary>
    public List<string> Cards = [];
    public string Comment = "";

    /// <summary>What becomes of a request for his friendship: one of those from 500 on when he can't take it.</summary>
    public StatusCode RequestStatus = StatusCode.OK;
}
