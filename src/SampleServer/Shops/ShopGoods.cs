namespace Tivane.SampleServer;

/// <summary>A row of the table of goods that are sold for real money or, if they are drinks, for stars.</summary>
internal sealed class ShopGoods
{
    public string ShopGoodsId = "";
    public ShopCategory Category;

    /// <summary>The name as players read it, not a text id, because app stores show it too. The same holds for <see cref="Description"/>.</summary>
    public string Name = "";
    public string Description = "";
    public string Image = "";

    /// <summary>In yen or, for drinks, in stars.</summary>
    public int Price;

    /// <summary>How many paid stars the buyer gets. Free stars are listed in <see cref="Goods"/>.</summary>
    public int PaidStars;
    public List<Gift> Goods = [];

    /// <summary>How many a player can buy. 0 for no limit.</summary>
    public int Limit;
    public Period Period = Period.Always;

    /// <summary>The id of the goods in the app stores.</summary>
    public string ProductId => "tivane.goods." + ShopGoodsId;

    public bool IsPaidWithMoney => Category != ShopCategory.Stamina;
}
