namespace Tivane;

/// <summary>
/// Calculates what remains of the player's stars after a purchase. Paid stars are used before free ones. If the price is in tickets or points, their
/// number is passed as free stars.
/// </summary>
/// <param name="Need">Price of the purchase.</param>
/// <param name="Paid">Number of paid stars that the player owns.</param>
/// <param name="Free">Number of free stars that the player owns.</param>
/// <param name="IsPaidOnly">Whether only paid stars are accepted.</param>
public sealed record StarCost(int Need, int Paid, int Free, bool IsPaidOnly = false)
{
    public int Held => IsPaidOnly ? Paid : Paid + Free;

    /// <summary>Number of stars that the player lacks for the purchase.</summary>
    public int Missing => Math.Max(0, Need - Held);

    public bool IsCovered => Missing == 0;

    public int PaidAfter => Math.Max(0, Paid - Need);

    public int FreeAfter => IsPaidOnly ? Free : Math.Clamp(Held - Need, 0, Free);
}
