namespace Tivane.SampleServer;

/// <summary>A quantity of an item, a currency or a card that a player gets.</summary>
internal sealed record Gift(string Id, int Quantity) : Amount(Id, Quantity)
{
    /// <summary>Used in place of a card's id. Then the gift contains one card of each kind in turn, until there are enough.</summary>
    private const string AnyCard = "cards";

    private CardTraits traits = new();

    /// <param name="words">The id, the quantity and, for a card, its properties, such as "Level=40".</param>
    /// <exception cref="FormatException">The quantity is missing, or there is no such item, card or property of a card.</exception>
    public static Gift Read(IReadOnlyList<string> words, Master master)
    {
        if (words.Count < 2 || !int.TryParse(words[1], out var quantity) || quantity < 1)
            throw new FormatException("Write what to give and how many: give 101 500.");
        var gift = new Gift(words[0], quantity);
        var isCard = gift.IsCard(master);
        if (!isCard && master.Of<Item>().Find(words[0]) is null)
        {
            var items = string.Join(", ", master.Of<Item>().Select(Describe));
            var cards = string.Join(", ", master.Of<Card>().Select(card => card.CardId));
            throw new FormatException(
                $"There is no item and no card '{words[0]}'. There are {items}; the cards {cards}; and '{AnyCard}' for some of each.");
        }
        if (!isCard && words.Count > 2) throw new FormatException($"Only cards have more to them than how many there are: leave '{words[2]}' out.");
        foreach (var word in words.Skip(2)) ReadTrait(word, gift.traits);
        return gift;

        string Describe(Item item) => $"{item.ItemId} ({master.TextOf("ItemName" + item.ItemId)})";
    }

    /// <summary>Returns a gift of the currency that belongs to this category of items.</summary>
    public static Gift Of(ItemCategory category, int quantity, Master master) =>
        new(master.Of<Item>().First(item => item.Category == category).ItemId, quantity);

    /// <summary>
    /// Gives everything to the player. A drink is used at once, and its stamina added even above the maximum. Items that are missing in the table are
    /// stored all the same, and reappear when the table contains them again.
    /// </summary>
    public void GiveTo(Player player, Master master) => GiveTo(player, master, MostIn(master));

    /// <param name="most">How many of an item the player can own. If they already have more, they keep that number.</param>
    public void GiveTo(Player player, Master master, int most)
    {
        if (!IsCard(master))
        {
            if (DrinkIn(master) is { } drink)
            {
                player.Of<Growth>().AddStamina((long)Quantity * drink.EffectValue, player.Now, master);
                return;
            }
            var quantities = player.Of<Belongings>().Quantities;
            var held = quantities.GetValueOrDefault(Id);
            quantities[Id] = (int)Math.Max(held, Math.Min(most, held + (long)Quantity));
            return;
        }
        for (var i = 0; i < Quantity; i++)
        {
            var card = player.Of<CardBox>().Add(Id == AnyCard ? master.Of<Card>()[i % master.Of<Card>().Count].CardId : Id, master);
            card.IsLocked = traits.IsLocked;
            foreach (var square in master.BoardOf(card.CardId).Squares.Take(traits.Level)) Training.Open(player, card, square);
        }
    }

    /// <summary>
    /// Like <see cref="GiveTo(Player, Master)"/>, but puts a drink into the player's present box, so that the player can use it later. For login
    /// bonuses, missions and events.
    /// </summary>
    /// <param name="words">Text id of the message on the present.</param>
    public void BringTo(Player player, Master master, string words)
    {
        if (DrinkIn(master) is not null) player.Of<PresentBox>().Put(this, master.TextOf(words), player.Now);
        else GiveTo(player, master);
    }

    /// <summary>Returns a gift of the same thing with the quantity multiplied.</summary>
    public Gift Times(int count) => this with { Quantity = QuantityTimes(count) };

    /// <summary>
    /// Whether the player has enough space for the whole gift. Always true for cards, because those that don't fit are put into the waiting room.
    /// </summary>
    public bool HasRoom(Player player, Master master) => IsCard(master)
        || HeldBy(player, master) + (long)Quantity * (DrinkIn(master)?.EffectValue ?? 1) <= MostIn(master);

    /// <summary>Returns how many of the gift's item a player can own at most.</summary>
    public int MostIn(Master master) => TypeIn(master).MaxQuantity();

    /// <summary>Returns how many of the item or card the player has. For a drink, returns the player's stamina.</summary>
    public int HeldBy(Player player, Master master) => master.Of<Item>().Find(Id) switch
    {
        { Category: ItemCategory.Stmina } => player.Of<Growth>().CurrentStamina(player.Now, master).Stamina,
        { } => player.Of<Belongings>().Quantities.GetValueOrDefault(Id),
        _ => player.Of<CardBox>().Cards.Count(card => card.CardId == Id),
    };

    /// <summary>Returns the gift's name, picture and quantity as a record for the client.</summary>
    public PresentGoodsStruct Show(Master master)
    {
        var isCard = IsCard(master);
        return new()
        {
            Type = TypeIn(master),
            Id = Id,
            Icon = Id,
            Name = (isCard ? "CardName" : "ItemName") + Id,
            Description = isCard ? "CardDescription" : "ItemDescription" + Id,
            Quantity = Quantity,
        };
    }

    /// <summary>
    /// Like <see cref="Show"/>, but the description of a drink says that it is in the present box. For gifts that are given with <see
    /// cref="BringTo"/>.
    /// </summary>
    public PresentGoodsStruct ShowBrought(Master master)
    {
        var shown = Show(master);
        if (DrinkIn(master) is not null) shown.Description = "LoginBonus006";
        return shown;
    }

    public bool IsCard(Master master) => Id == AnyCard || master.Of<Card>().Find(Id) is not null;

    public bool IsDrink(Master master) => DrinkIn(master) is not null;

    /// <summary>Whether the gift's item or card exists. False if it has been removed from its table since.</summary>
    public bool IsKnown(Master master) => IsCard(master) || master.Of<Item>().Find(Id) is not null;

    private Item? DrinkIn(Master master) => master.Of<Item>().Find(Id) is { Category: ItemCategory.Stmina } drink ? drink : null;

    private PresentType TypeIn(Master master) => IsCard(master) ? PresentType.Card : master.Of<Item>().Find(Id) switch
    {
        { Category: ItemCategory.Gold } => PresentType.Coin,
        { Category: ItemCategory.Medal } => PresentType.Medal,
        { Category: ItemCategory.FriendPoint } => PresentType.FriendPoint,
        { IsFreeStar: true } => PresentType.FreeStar,
        { IsPaidStar: true } => PresentType.PaymentStar,
        { Category: ItemCategory.Stmina } => PresentType.Stamina,
        _ => PresentType.Item,
    };

    private static void ReadTrait(string word, CardTraits traits)
    {
        if (word.Split('=') is not [var name, var text]) throw new FormatException($"'{word}' says nothing about a card; write it like Level=40.");
        var field = FieldText.Field(typeof(CardTraits), name);
        field.SetValue(traits, FieldText.Read(field.FieldType, text));
    }

    /// <summary>Properties that a card can have when a player gets it.</summary>
    private sealed class CardTraits
    {
        /// <summary>How many squares of the card's training board are open, counted from the first one.</summary>
        public int Level;
        public bool IsLocked;
    }
}

/// <summary>Methods for several gifts at once.</summary>
internal static class Goods
{
    public static void GiveTo(this IEnumerable<Gift> goods, Player player, Master master)
    {
        foreach (var gift in goods) gift.GiveTo(player, master);
    }

    /// <summary>Returns one gift for each id, with its quantities added up.</summary>
    public static IEnumerable<Gift> SumById(this IEnumerable<Gift> goods) => goods
        .GroupBy(static gift => gift.Id)
        .Select(static gifts => gifts.Aggregate(static (sum, gift) => sum with { Quantity = sum.Quantity + gift.Quantity }));

    /// <summary>Returns the gifts as a record for goods in a shop.</summary>
    public static ShopPresentGoodsList ShowForSale(this IEnumerable<Gift> goods, Master master) => new()
    {
        ListData =
        [
            .. from gift in goods
               select new ShopPresentGoodsStruct { Type = gift.Show(master).Type, TypeId = int.Parse(gift.Id), Quantity = gift.Quantity },
        ],
    };

    public static PresentGoodsList Show(this IEnumerable<Gift> goods, Master master) =>
        new() { ListData = [.. goods.Select(gift => gift.Show(master))] };

    /// <inheritdoc cref="Gift.ShowBrought"/>
    public static PresentGoodsList ShowBrought(this IEnumerable<Gift> goods, Master master) =>
        new() { ListData = [.. goods.Select(gift => gift.ShowBrought(master))] };
}
