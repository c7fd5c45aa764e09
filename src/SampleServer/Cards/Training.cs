namespace Tivane.SampleServer;

/// <summary>Trains cards by opening squares on their training boards.</summary>
internal sealed class Training : Area
{
    /// <summary>Returns a card's training board. Squares behind an enhancement remain hidden until the card has been enhanced.</summary>
    [Path("training/get")]
    public TrainingBoardStruct Get(TrainingBoardStruct request)
    {
        var card = With<CardCalls>().Find(request.UserCardId);
        var squares = Master.BoardOf(card.CardId).Squares;
        // Ids of the squares whose next squares are shown. "0" stands for "no parent".
        var known = new HashSet<string> { "0" };
        foreach (var square in squares)
            if (known.Contains(square.Row.ParentId)
                && (square.Row.Kind != TrainingBoardNodeType.Enhance || card.Squares.Contains(square.Id)))
                known.Add(square.Id);
        return new()
        {
            UserCardId = card.Id,
            MainStreamCount = squares.Count(static square => square.Row.Layer == 0),
            ItemIds = [.. squares.SelectMany(static square => square.Items).Select(static price => int.Parse(price.Id)).Distinct()],
            Nodes = [.. squares.Where(square => known.Contains(square.Row.ParentId)).Select(square => Show(square, card))],
        };
    }

    /// <summary>
    /// Opens all squares of the request, or none. The server computes itself what they cost. Of the materials in the request, it only uses the
    /// player's choice of cards to give away.
    /// </summary>
    [Path("training/train")]
    public TrainingBoardRequestStruct Train(TrainingBoardRequestStruct request)
    {
        var card = With<CardCalls>().Find(request.UserCardId);
        var squares = Master.BoardOf(card.CardId).Squares.ToDictionary(static square => square.Id);
        var opened = new HashSet<string>();
        var copies = 0;
        foreach (var node in request.Nodes)
        {
            if (!squares.TryGetValue($"{node.NodeId}", out var square) || card.Squares.Contains(square.Id) || !opened.Add(square.Id))
                throw new Refusal(Refusal.Unknown, $"There is no closed square {node.NodeId}.");
            switch (node.UsingMaterialGroup)
            {
                case TrainingBoardMaterialType.Item when square.Items.Count > 0: square.Items.TakeFrom(Call.Player, Master); break;
                case TrainingBoardMaterialType.Stone when square.Stars is { } stars: stars.TakeFrom(Call.Player, Master); break;
                case TrainingBoardMaterialType.Card when square.Row.Copies > 0: copies += square.Row.Copies; break;
                default: throw new Refusal(Refusal.Unknown, $"The square {node.NodeId} can't be paid for in this way.");
            }
        }
        var chosen = request.Materials.Where(static material => material.MaterialType == TrainingBoardMaterialType.Card);
        TakeCopies(card, [.. chosen.Select(static material => material.MaterialId)], copies);
        foreach (var id in opened) Open(Call.Player, card, squares[id]);
        // Checked after all squares are open, because the request can contain them in any order. A refusal discards all changes.
        if (opened.Any(id => !squares[id].IsReached(card.Squares)))
            throw new Refusal(Refusal.Unknown, "A square can only be opened after the one before it.");
        With<Deeds>().Count(Deed.Square, opened.Count);
        return request;
    }

    /// <summary>Returns the cards whose next square on the board's main line is an enhancement for which the player has enough copies.</summary>
    [Path("training/collect-enhanceable")]
    public EnhanceableUserCardIdListStruct Enhanceable()
    {
        return new() { UserCardIds = [.. Of<CardBox>().Cards.Where(IsEnhanceable).Select(static card => card.Id)] };

        bool IsEnhanceable(OwnedCard card)
        {
            var next = Master.BoardOf(card.CardId).Squares.FirstOrDefault(square => square.Row.Layer == 0 && !card.Squares.Contains(square.Id));
            return next is { Row.Copies: > 0 } && CopiesOf(card).Count() >= next.Row.Copies;
        }
    }

    /// <summary>
    /// Opens a square of a card, when the player trains it or gets it already trained. An enhanced card is shown in its second form at once. A story
    /// is unlocked for all copies of the card.
    /// </summary>
    public static void Open(Player player, OwnedCard card, TrainingBoard.Square square)
    {
        card.Squares.Add(square.Id);
        var box = player.Of<CardBox>();
        if (square.SecondForm.Length > 0)
        {
            box.Forms.Add(square.SecondForm);
            card.ShowsFirstForm = false;
        }
        if (square.ScenarioId.Length == 0) return;
        box.FoundStories.Add(square.ScenarioId);
        foreach (var copy in box.Cards.Concat(box.Waiting).Where(copy => copy.CardId == card.CardId)) copy.Squares.Add(square.Id);
    }

    private void TakeCopies(OwnedCard card, HashSet<string> ids, int count)
    {
        var copies = CopiesOf(card).Where(copy => ids.Contains(copy.Id)).ToList();
        if (ids.Count != count || copies.Count != count)
            throw new Refusal(Refusal.Unknown, $"The player needs {count} copies of the card that are not in use.");
        Of<CardBox>().Cards.RemoveAll(copies.Contains);
    }

    /// <summary>
    /// Returns the copies of a card that can be used up for its enhancement: those in the card list and in the same form that are neither locked, nor
    /// the favourite, nor in a unit.
    /// </summary>
    private IEnumerable<OwnedCard> CopiesOf(OwnedCard card)
    {
        var stage = card.Trained(Master).StageCardId;
        return Of<CardBox>().Cards.Where(copy =>
            copy != card
            && copy.CardId == card.CardId
            && !copy.IsLocked
            && copy.Id != Of<Profile>().FavouriteCard
            && !Of<Decks>().All.Exists(deck => deck.Cards.Contains(copy.Id))
            && copy.Trained(Master).StageCardId == stage);
    }

    private TrainingBoardNodeStruct Show(TrainingBoard.Square square, OwnedCard card)
    {
        var trained = card.Trained(Master);
        var node = new TrainingBoardNodeStruct
        {
            NodeId = int.Parse(square.Id),
            ParentNodeId = int.Parse(square.Row.ParentId),
            NodeType = square.Row.Kind,
            BranchLayer = square.Row.Layer,
            Rock = square.Rock,
            Pops = square.Pops,
            Ballade = square.Ballade,
            SkillLevel = square.Row.Kind == TrainingBoardNodeType.SkillLevel ? 1 : 0,
            ScenarioId = square.ScenarioId.Length > 0 ? int.Parse(square.ScenarioId) : 0,
            Opened = card.Squares.Contains(square.Id),
        };
        if (square.Row.Kind == TrainingBoardNodeType.Enhance)
            (node.EnhanceCardId, node.VoiceId) = (int.Parse(trained.Kind.EnhancedCardId), trained.Kind.EnhancedLine);
        Add(TrainingBoardMaterialType.Item, square.Items);
        if (square.Stars is { } stars) Add(TrainingBoardMaterialType.Stone, [stars]);
        if (square.Row.Copies > 0)
            node.MaterialGroups.Add(new()
            {
                MaterialGroup = TrainingBoardMaterialType.Card,
                Materials = [new()
                {
                    MaterialType = TrainingBoardMaterialType.Card,
                    MaterialId = trained.StageCardId,
                    NeedQuantity = square.Row.Copies,
                    PosessionQuantity = Of<CardBox>().Cards.Count(
                        copy => copy.CardId == card.CardId && copy.Trained(Master).StageCardId == trained.StageCardId),
                }],
            });
        return node;

        void Add(TrainingBoardMaterialType type, IReadOnlyList<Price> prices)
        {
            if (prices.Count > 0)
                node.MaterialGroups.Add(new()
                {
                    MaterialGroup = type,
                    Materials = [.. prices.Select(price => new TrainingBoardMaterialStruct
                    {
                        MaterialType = type,
                        MaterialId = price.Id,
                        NeedQuantity = price.Quantity,
                        PosessionQuantity = price.HeldBy(Call.Player, Master),
                    })],
                });
        }
    }
}
