namespace Tivane.SampleServer;

/// <summary>
/// A card with the results of its training. Its level, strengths, skill and form are computed here from the open squares of its training board, so
/// other code must not take them from the table.
/// </summary>
internal sealed class TrainedCard
{
    private readonly OwnedCard card;

    public TrainedCard(OwnedCard card, Master master)
    {
        this.card = card;
        Kind = master.Of<Card>()[card.CardId];
        Skill = master.Of<Skill>()[Kind.Skill];
        (Rock, Pops, Ballade) = (Kind.Rock, Kind.Pops, Kind.Ballade);
        var board = master.BoardOf(card.CardId);
        MaxLevel = board.Squares.Count;
        if (card.Squares.Count == 0) return;
        foreach (var square in board.Squares)
        {
            if (!card.Squares.Contains(square.Id)) continue;
            // A story that was unlocked with another copy of the card is open here too, but this copy may not have been trained up to its square.
            if (square.ScenarioId.Length == 0 || square.IsReached(card.Squares)) Level++;
            (Rock, Pops, Ballade) = (Rock + square.Rock, Pops + square.Pops, Ballade + square.Ballade);
            if (square.Row.Kind == TrainingBoardNodeType.SkillLevel) SkillLevel++;
            if (square.Row.Kind == TrainingBoardNodeType.Enhance) IsEnhanced = true;
        }
    }

    /// <summary>The card's row in the table of cards. Training doesn't change it.</summary>
    public Card Kind { get; }
    public string CharacterId => Kind.CharacterId;
    public AttributeType Attribute => Kind.Attribute;

    /// <summary>
    /// How many squares of the training board have been opened by training this card. <see cref="MaxLevel"/> is the number of all its squares.
    /// </summary>
    public int Level { get; }
    public int MaxLevel { get; }
    public int Rock { get; }
    public int Pops { get; }
    public int Ballade { get; }
    public Skill Skill { get; }
    public int SkillLevel { get; } = 1;
    public string SkillDescription => Skill.DescriptionAt(SkillLevel);
    public bool IsEnhanced { get; }
    public RarityType Rarity => Kind.Rarity + (IsEnhanced ? 1 : 0);

    /// <summary>Whether the card is shown in its second form. For an enhanced card, the player can choose between both forms.</summary>
    public bool ShowsSecondForm => IsEnhanced && !card.ShowsFirstForm;
    public string ShownCardId => ShowsSecondForm ? Kind.EnhancedCardId : Kind.CardId;
    public string DressId => ShowsSecondForm ? Kind.EnhancedDressId : Kind.DressId;

    /// <summary>
    /// Id of the form that the card has reached, no matter which one is shown. Only a card that has reached the same form counts as a copy when
    /// another one is enhanced.
    /// </summary>
    public string StageCardId => IsEnhanced ? Kind.EnhancedCardId : Kind.CardId;
}
