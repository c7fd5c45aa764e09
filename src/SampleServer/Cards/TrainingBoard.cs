namespace Tivane.SampleServer;

/// <summary>A row of the table of squares on training boards. All cards of a rarity have the same squares.</summary>
internal sealed class TrainingSquare
{
    public string SquareId = "";
    public RarityType Rarity;

    /// <summary>Id of the square that must be open before this one. 0 if there is none.</summary>
    public string ParentId = "";

    /// <summary>
    /// 0 for squares on the board's main line. Branches above it have the numbers 1, 2 and so on, branches below it -1, -2 and so on.
    /// </summary>
    public int Layer;
    public TrainingBoardNodeType Kind;

    /// <summary>
    /// How much the square adds to the card's strengths, in thousandths of their untrained values. The first number is for the card's highest
    /// strength, the last one for its lowest.
    /// </summary>
    public List<int> Shares = [];

    /// <summary>How many notebooks (training items) with the card's attribute the square costs.</summary>
    public int Notebooks;
    public int Gold;

    /// <summary>How many Story Keys (items of the category Scenario) the square costs.</summary>
    public int Keys;

    /// <summary>The price in stars, which players can pay instead of notebooks, gold and keys. 0 if that isn't possible.</summary>
    public int Stars;

    /// <summary>How many copies of the card the square costs. Only enhancements cost any.</summary>
    public int Copies;
}

/// <summary>The training board of a card: all its squares, with what they add to this card and what they cost.</summary>
internal sealed class TrainingBoard
{
    public TrainingBoard(Card kind, Master master)
    {
        var story = master.Of<SecretStory>().FirstOrDefault(row => row.CardId == kind.CardId && row.IsOnBoard);
        var rows = master.Of<TrainingSquare>()
            .Where(row => row.Rarity == kind.Rarity)
            .Where(row => row.Kind != TrainingBoardNodeType.Scenario || story is not null);
        Squares = [.. rows.Select(row => new Square(row, kind, story, master))];
    }

    /// <summary>All squares, each of them after the square that must be opened before it.</summary>
    public IReadOnlyList<Square> Squares { get; }

    /// <summary>
    /// Returns the ids of the first squares. Their share of the board is <paramref name="part"/> divided by <paramref name="whole"/>.
    /// </summary>
    public HashSet<string> FirstSquares(int part, int whole) => [.. Squares.Take(Squares.Count * part / whole).Select(static square => square.Id)];

    public sealed class Square
    {
        public Square(TrainingSquare row, Card kind, SecretStory? story, Master master)
        {
            Row = row;
            int[] figures = [kind.Rock, kind.Pops, kind.Ballade];
            var raises = new int[figures.Length];
            foreach (var (figure, share) in Enumerable.Range(0, figures.Length).OrderByDescending(i => figures[i]).Zip(row.Shares))
                raises[figure] = (int)MathF.Round(figures[figure] * share / 1000f);
            (Rock, Pops, Ballade) = (raises[0], raises[1], raises[2]);
            if (row.Kind == TrainingBoardNodeType.Scenario) ScenarioId = story!.ScenarioId;
            if (row.Kind == TrainingBoardNodeType.Enhance) SecondForm = kind.EnhancedCardId;
            Price[] prices =
            [
                new(ItemOf(ItemCategory.Training, kind.Attribute), row.Notebooks),
                new(ItemOf(ItemCategory.Gold), row.Gold),
                new(ItemOf(ItemCategory.Scenario), row.Keys),
            ];
            Items = [.. prices.Where(static price => price.Quantity > 0)];
            Stars = row.Stars > 0 ? new(master.Of<Item>().First(static item => item.IsFreeStar).ItemId, row.Stars) : null;

            string ItemOf(ItemCategory category, AttributeType attribute = AttributeType.None) =>
                master.Of<Item>().First(item => item.Category == category && item.Attribute == attribute).ItemId;
        }

        public TrainingSquare Row { get; }
        public string Id => Row.SquareId;
        public int Rock { get; }
        public int Pops { get; }
        public int Ballade { get; }

        /// <summary>Id of the story that the square unlocks. Empty if it unlocks none.</summary>
        public string ScenarioId { get; } = "";

        /// <summary>Id of the card's second form, if the square enhances the card. Otherwise empty.</summary>
        public string SecondForm { get; } = "";
        public IReadOnlyList<Price> Items { get; }

        /// <summary>The price in stars, as an alternative to the items. Null if the square can't be paid for with stars.</summary>
        public Price? Stars { get; }

        /// <summary>Whether the square before this one is among the open ones. True if there is none before it.</summary>
        public bool IsReached(HashSet<string> open) => Row.ParentId == "0" || open.Contains(Row.ParentId);
    }
}
