namespace Tivane.SampleServer;

/// <summary>
/// The calls for the player's own cards. To sell cards means to trade them in for medals. The client only lets the player select cards for which a
/// call is allowed, so all other requests are answered with a <see cref="Refusal"/>. For some calls, the client uses a separate path in the first
/// part of the tutorial, such as "tutorial/collectcard".
/// </summary>
internal sealed class CardCalls : Area
{
    /// <summary>How many cards a request can move or sell. The client lets the player select no more than this.</summary>
    private const int MostAtOnce = 20;

    [Path("card/collect"), Path("tutorial/collectcard"), CachedByClient]
    public UserCardList Collect() => new() { ListData = Of<CardBox>().Cards.ConvertAll(card => Show(card, new UserCardStruct())) };

    [Path("card/collectWaiting"), CachedByClient]
    public WaitingCardList CollectWaiting() => new()
    {
        ListData = Of<CardBox>().Waiting.ConvertAll(card => Show(card, new WaitingCardStruct())),
    };

    /// <summary>Returns the record of an untrained card, for example one that has just been drawn.</summary>
    public CardStruct Show(Card kind) => new(Show(new OwnedCard { CardId = kind.CardId }, new UserCardStruct()));

    [Path("card/togglelock")]
    public CardLockToggleStruct ToggleLock(CardLockToggleStruct request)
    {
        Find(request.UserCardId).IsLocked = request.IsLock;
        return request;
    }

    /// <summary>Switches between the two forms in which an enhanced card can be shown.</summary>
    [Path("card/changecardimage")]
    public CardImageChangeStruct ChangeImage(CardImageChangeStruct request)
    {
        var card = Find(request.UserCardId);
        if (!card.Trained(Master).IsEnhanced) throw new Refusal(Refusal.Unknown, $"The card '{card.Id}' is not enhanced.");
        card.ShowsFirstForm = !card.ShowsFirstForm;
        return request;
    }

    [Path("card/movetowaiting")]
    public WaitingRoomSendList MoveToWaiting(WaitingRoomSendList request)
    {
        var ids = request.ListData.Select(static card => card.UserCardId);
        Move([.. ids], Of<CardBox>().Cards, Of<CardBox>().Waiting, ConstList.WAITING_CARD_LIST_MAX_QUANTITY);
        return request;
    }

    [Path("card/movefromwaiting")]
    public UserCardListSendList MoveFromWaiting(UserCardListSendList request)
    {
        var ids = request.ListData.Select(static card => card.UserCardId);
        Move([.. ids], Of<CardBox>().Waiting, Of<CardBox>().Cards, ConstList.CARD_LIST_MAX_QUANTITY);
        return request;
    }

    [Path("card/sell")]
    public UserCardSellList Sell(UserCardSellList request)
    {
        Sell([.. request.ListData.Select(static card => card.UserCardId)], Of<CardBox>().Cards);
        return request;
    }

    [Path("card/sell")]
    public WaitingCardSellList SellWaiting(WaitingCardSellList request)
    {
        Sell([.. request.ListData.Select(static card => card.UserCardId)], Of<CardBox>().Waiting);
        return request;
    }

    /// <summary>Moves cards between the card list and the waiting room. If there isn't enough space for all of them, none is moved.</summary>
    private void Move(HashSet<string> ids, List<OwnedCard> from, List<OwnedCard> to, int limit)
    {
        if (to.Count + ids.Count > limit) throw new Refusal(Refusal.Unknown, $"There is room for {limit} cards only.");
        to.AddRange(TakeOut(ids, from));
    }

    private void Sell(HashSet<string> ids, List<OwnedCard> from)
    {
        var cards = TakeOut(ids, from);
        if (cards.Exists(static card => card.IsLocked)) throw new Refusal(Refusal.Unknown, "Locked cards can't be sold.");
        var medals = cards.Sum(card => Master.Of<RarityMstStruct>()[$"{(int)card.Trained(Master).Rarity}"].MedalQuantity);
        Gift.Of(ItemCategory.Medal, medals, Master).GiveTo(Call.Player, Master);
    }

    private List<OwnedCard> TakeOut(HashSet<string> ids, List<OwnedCard> from)
    {
        var cards = from.FindAll(card => ids.Contains(card.Id));
        if (cards.Count != ids.Count) throw new Refusal(Refusal.Unknown, "Not all of these cards are in the list from which they are taken.");
        if (ids.Count is 0 or > MostAtOnce) throw new Refusal(Refusal.Unknown, $"A request must contain 1 to {MostAtOnce} cards.");
        if (ids.Contains(Of<Profile>().FavouriteCard) || Of<Decks>().All.Exists(deck => deck.Cards.Exists(ids.Contains)))
            throw new Refusal(Refusal.Unknown, "The favourite and the cards in units can't be moved or sold.");
        from.RemoveAll(cards.Contains);
        return cards;
    }

    public OwnedCard Find(string id) =>
        Of<CardBox>().Cards.Concat(Of<CardBox>().Waiting).FirstOrDefault(card => card.Id == id)
            ?? throw new Refusal(Refusal.Unknown, $"The player has no card '{id}'.");

    public T Show<T>(OwnedCard card, T record) where T : UserCardBaseStruct
    {
        var trained = card.Trained(Master);
        var kind = trained.Kind;
        record.UserCardId = card.Id;
        record.CardId = trained.ShownCardId;
        record.StageCardId = trained.StageCardId;
        record.BaseCardId = kind.CardId;
        record.EnhanceCardIds = [kind.EnhancedCardId];
        record.CharacterId = kind.CharacterId;
        record.CardName = "CardName" + kind.CardId;
        // The troupe, to which all idols belong.
        record.GroupId = "1";
        record.RarityId = $"{(int)trained.Rarity}";
        record.DressId = trained.DressId;
        record.Level = trained.Level;
        record.MaxLevel = trained.MaxLevel;
        record.SkillCategory = trained.Skill.Category;
        record.SkillLevel = trained.SkillLevel;
        record.CardSkillName = "SkillName" + kind.Skill;
        record.CardSkillDescription = trained.SkillDescription;
        record.LeaderSkillName = "LeaderSkillName" + kind.LeaderSkill;
        record.LeaderSkillDescription = "LeaderSkillDescription" + kind.LeaderSkill;
        record.Attribute = kind.Attribute;
        record.Rock = trained.Rock;
        record.Pops = trained.Pops;
        record.Ballade = trained.Ballade;
        record.EnhanceType = trained.IsEnhanced ? CardEnhanceType.Enhance : CardEnhanceType.None;
        record.DisplayEnhanceType = trained.ShowsSecondForm ? CardEnhanceType.Enhance : CardEnhanceType.None;
        record.IsLocked = card.IsLocked;
        record.EventBonusList = With<Events>().BonusesOf(kind.CardId);
        return record;
    }
}
