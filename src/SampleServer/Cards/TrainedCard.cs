namespace Tivane.SampleServer;

/// <summary>
/// A card as the open squares of its training board have made it. Its level, its figures, its skill and the form that it is seen in follow from
/// them, and are asked of it here alone.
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
            Level++;
            (Rock, Pops, Ballade) = (Rock + square.Rock, Pops + square.Pops, Ballade + square.Ballade);
            if (square.Row.Kind == TrainingBoardNodeType.SkillLevel) SkillLevel++;
            if (square.Row.Kind == TrainingBoardNodeType.Enhance) IsEnhanced = true;
        }
    }

    /// <summary>What never changes about it.</summary>
    public Card Kind { get; }
    public string CharacterId => Kind.CharacterId;
    public AttributeType Attribute => Kind.Attribute;

    /// <summary>How many squares are open, of how many.</summary>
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

    /// <summary>An enhanced card can still be shown as it was.</summary>
    public bool ShowsSecondForm => IsEnhanced && !card.ShowsFirstForm;
    public string ShownCardId => ShowsSecondForm ? Kind.EnhancedCardId : Kind.CardId;
    public string DressId => ShowsSecondForm ? Kind.EnhancedDressId : Kind.DressId;

    /// <summary>The form that it has reached. Cards that have it in common can be given for one another.</summary>
    public string StageCardId => IsEnhanced ? Kind.EnhancedCardId : Kind.CardId;
}
