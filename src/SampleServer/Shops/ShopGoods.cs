namespace Tivane.SampleServer;

/// <summary>A row of what is sold for money or, to drink, for stars.</summary>
internal sealed class ShopGoods
{
    public string ShopGoodsId = "";
    public ShopCategory Category;
    public string Name = "";
    public string Description = "";
    public string Image = "";
    public int Price;

    /// <summary>How many of its stars were paid for. The others are among the goods.</summary>
    public int PaidStars;
    public List<Gift> Goods = [];

    /// <summary>How many a player can buy; 0 for as many as he likes.</summary>
    public int Limit;
    public Period Period = Period.Always;

    /// <summary>What stores call it.</summary>
    public string ProductId => "tivane.goods." + ShopGoodsId;

    public bool IsPaidWithMoney => Category != ShopCategory.Stamina;
}
