namespace Tivane.SampleServer;

/// <summary>A row of the squares on which cards are trained. All cards of a rarity have the same ones.</summary>
internal sealed class TrainingSquare
{
    public string SquareId = "";
    public RarityType Rarity;

    /// <summary>The one that it grows from, or 0.</summary>
    public string ParentId = "";

    /// <summary>0 on the main line; branches above it count up, those below it down.</summary>
    public int Layer;
    public TrainingBoardNodeType Kind;

    /// <summary>What it gives, in thousandths of the card's own figures: first of its best one, then of the next, last of its weakest.</summary>
    public List<int> Shares = [];

    /// <summary>Of the card's own attribute.</summary>
    public int Notebooks;
    public int Gold;
    public int Keys;

    /// <summary>In place of all these.</summary>
    public int Stars;

    /// <summary>Of the card itself: they are what an enhancement takes.</summary>
    public int Copies;
}

/// <summary>The squares on which a card is trained, with what each of them gives it and takes for it.</summary>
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

    /// <summary>Each comes after the one that it grows from.</summary>
    public IReadOnlyList<Square> Squares { get; }

    /// <summary>The ids of a share of them, from the first one on.</summary>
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

        /// <summary>What it opens, if it holds a story.</summary>
        public string ScenarioId { get; } = "";

        /// <summary>The id of the form that it gives the card, if it enhances it.</summary>
        public string SecondForm { get; } = "";
        public IReadOnlyList<Price> Items { get; }

        /// <summary>None for what only copies open.</summary>
        public Price? Stars { get; }
    }
}
