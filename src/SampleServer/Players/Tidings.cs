namespace Tivane.SampleServer;

/// <summary>
/// What the home screen still has to show to the player. Replies can get lost, so something counts as shown only when the client sends another
/// request after the reply.
/// </summary>
internal sealed class Tidings
{
    /// <summary>
    /// For so many seconds after a greeting was sent, further requests come from the opening home screen itself. They don't prove that the player has
    /// seen anything yet.
    /// </summary>
    private const int SecondsToOpen = 3;

    /// <summary>On how many days the player has got login bonuses that they haven't been shown yet.</summary>
    public int Days;

    /// <summary>In how many lives friends have used the player's favourite card, without the player having been shown the number.</summary>
    public int Appearances;

    /// <summary>Names of the news that the player has been shown.</summary>
    public HashSet<string> Known = [];

    /// <summary>
    /// Name of the news in the last greeting, while it isn't certain that the greeting has arrived. Empty if it contained no news; null if no
    /// greeting awaits confirmation.
    /// </summary>
    public string? OnTheWay;
    public long SentAt;

    /// <summary>
    /// Whether the client has requested the offers since its login. The first request only serves to schedule a notification, so the player hasn't
    /// seen the offers yet.
    /// </summary>
    public bool HasPlannedOffers;

    /// <summary>
    /// Called with each request. One that arrives some seconds after the last greeting proves that the client has received it. Earlier requests come
    /// from the opening home screen itself.
    /// </summary>
    public void ConfirmDeliveryByRequest(long now)
    {
        if (now - SentAt is < 0 or >= SecondsToOpen) ConfirmDelivery();
    }

    /// <summary>Marks everything in the last greeting as shown, so that it isn't sent again.</summary>
    public void ConfirmDelivery()
    {
        if (OnTheWay is null) return;
        if (OnTheWay.Length > 0) Known.Add(OnTheWay);
        (Days, Appearances, OnTheWay) = (0, 0, null);
    }
}
