namespace Tivane;

/// <summary>What a cost leaves of the player's stars: the paid ones go first. Tickets and points are counted as free ones.</summary>
/// <param name="Need">What it costs.</param>
/// <param name="Paid">The paid stars that he has.</param>
/// <param name="Free">The free ones.</param>
/// <param name="IsPaidOnly">Free ones are not taken.</param>
public sealed record StarCost(int Need, int Paid, int Free, bool IsPaidOnly = false)
{
    public int Held => IsPaidOnly ? Paid : Paid + Free;

    /// <summary>How many he lacks.</summary>
    public int Missing => Math.Max(0, Need - Held);

    public bool IsCovered => Missing == 0;

    public int PaidAfter => Math.Max(0, Paid - Need);

    public int FreeAfter => IsPaidOnly ? Free : Math.Clamp(Held - Need, 0, Free);
}
