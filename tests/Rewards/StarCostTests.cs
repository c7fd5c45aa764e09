/*
 * Checks how a price is split between bought and free stars, and how many are missing.
 */
namespace Tivane.Tests.Rewards;

public sealed class StarCostTests
{
    /// <summary>
    /// With 30 needed, 20 paid and 50 free, 10 free ones are taken and 40 remain. If only paid
    /// stars count, 50 needed and 10 paid leave 40 missing and the free ones untouched.
    /// </summary>
    [Theory]
    [InlineData(30, 100, 50, false, 70, 50, 0)]
    [InlineData(30, 20, 50, false, 0, 40, 0)]
    [InlineData(30, 30, 5, false, 0, 5, 0)]
    [InlineData(30, 20, 10, false, 0, 0, 0)]
    [InlineData(30, 20, 5, false, 0, 0, 5)]
    [InlineData(200, 0, 300, false, 0, 100, 0)]
    [InlineData(50, 10, 100, true, 0, 100, 40)]
    [InlineData(50, 60, 100, true, 10, 100, 0)]
    public void Bought_stars_are_used_up_before_free_ones(int need, int paid, int free, bool isPaidOnly, int paidAfter, int freeAfter, int missing)
    {
        var cost = new StarCost(need, paid, free, isPaidOnly);
        Assert.Equal(new { PaidAfter = paidAfter, FreeAfter = freeAfter, Missing = missing, IsCovered = missing == 0 },
            new { cost.PaidAfter, cost.FreeAfter, cost.Missing, cost.IsCovered });
    }
}
