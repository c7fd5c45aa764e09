/*
 * Checks how a Price is covered and taken from a player's belongings, without a server. The player
 * lives in a database in a temporary folder and gets fixed quantities, so that the result of each
 * case can be compared as text.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

public sealed class PriceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-prices-").FullName;
    private readonly Database database;
    private readonly Master master = KnownContent.Read();
    private readonly Player player;

    public PriceTests()
    {
        database = new(folder);
        player = new("1", new(database), master, 0);
        // Together there are 75 stars, 25 of them bought. A price of 22 in 101 takes 20 from 102
        // and 2 from 103. A price in 102 can use 103 too, but not the free stars, so 26 is
        // refused.
        player.Of<Belongings>().Quantities = new() { ["7"] = 10, ["101"] = 50, ["102"] = 20, ["103"] = 5 };
    }

    public void Dispose()
    {
        // The database has to be closed before its folder is deleted.
        database.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>101 is the id of free stars; 102 and 103 are stars bought in two different stores.</summary>
    [Theory]
    [InlineData("7", 10, "0 50 20 5")]
    [InlineData("101", 22, "10 50 0 3")]
    [InlineData("101", 25, "10 50 0 0")]
    [InlineData("101", 75, "10 0 0 0")]
    [InlineData("102", 25, "10 50 0 0")]
    [InlineData("7", 11, null)]
    [InlineData("101", 76, null)]
    [InlineData("102", 26, null)]
    [InlineData("9", 1, null)]
    [InlineData("101", 0, null)]
    [InlineData("101", -5, null)]
    public void A_price_is_paid_in_full_or_not_at_all_and_paid_stars_are_used_before_free_ones(string id, int quantity, string? left)
    {
        var price = new Price(id, quantity);
        Assert.Equal(left is not null, price.IsCoveredBy(player, master));
        if (left is null) Assert.Throws<Refusal>(() => price.TakeFrom(player, master));
        else price.TakeFrom(player, master);
        // An entry that is used up must stay with 0, because the text lists all four values in the
        // order in which they were added. After a refusal nothing may have changed.
        Assert.Equal(left ?? "10 50 20 5", string.Join(' ', player.Of<Belongings>().Quantities.Values));
    }

    /// <summary>Three times 1,431,655,766 is 2 after an integer overflow.</summary>
    [Theory]
    [InlineData(1_431_655_766)]
    [InlineData(-1)]
    [InlineData(0)]
    public void A_price_for_a_negative_zero_or_overflowing_count_is_refused(int count) =>
        Assert.Throws<Refusal>(() => new Price("7", 3).Times(count).TakeFrom(player, master));
}
