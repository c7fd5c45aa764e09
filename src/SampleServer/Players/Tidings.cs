namespace Tivane.SampleServer;

/// <summary>What a player still has to hear at home. Answers get lost: he has heard one when he goes on asking for other things.</summary>
internal sealed class Tidings
{
    /// <summary>What the home screen needs for itself, it asks for at once; the player hasn't seen anything yet.</summary>
    private const int SecondsToOpen = 3;

    /// <summary>On how many days he has come without hearing what they have brought him.</summary>
    public int Days;

    /// <summary>How often his favourite has been on stage with friends, without his hearing of it.</summary>
    public int Appearances;

    /// <summary>The news that he knows.</summary>
    public HashSet<string> Known = [];

    /// <summary>The news in the last answer; empty when it tells none, nothing when no answer is on its way.</summary>
    public string? OnTheWay;
    public long SentAt;

    /// <summary>After a login the client asks once by itself for the offers, to plan its notification: he hasn't seen any yet.</summary>
    public bool HasPlannedOffers;

    /// <summary>
    /// Any request that comes some seconds after the answer shows that it has arrived. Those before that come from the home screen itself.
    /// </summary>
    public void ConfirmDeliveryByRequest(long now)
    {
        if (now - SentAt is < 0 or >= SecondsToOpen) ConfirmDelivery();
    }

    /// <summary>What the last answer told isn't told again.</summary>
    public void ConfirmDelivery()
    {
        if (OnTheWay is null) return;
        if (OnTheWay.Length > 0) Known.Add(OnTheWay);
        (Days, Appearances, OnTheWay) = (0, 0, null);
    }
}
