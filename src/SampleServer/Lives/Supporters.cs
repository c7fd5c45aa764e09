namespace Tivane.SampleServer;

/// <summary>The players who were last offered as supporters for a live.</summary>
internal sealed class OfferedHelp
{
    /// <summary>Number of this offer. The client sends it back with its choice, so that the server can reject a choice from an older offer.</summary>
    public int Version;
    public List<string> Players = [];
}

/// <summary>Offers friends and strangers as supporters for a live. A supporter lends the player their favourite card.</summary>
internal sealed class Supporters : Area
{
    /// <summary>
    /// How many friends and how many strangers are offered at once. The game's rules provide for twenty players, but this server has so few that the
    /// list would always be the same.
    /// </summary>
    private const int FromFriends = 3, FromStrangers = 5;

    /// <summary>
    /// Returns the players from whom the player can choose a supporter for the next live. They are different ones each time, until all have been
    /// offered once.
    /// </summary>
    [Path("supporter/supportselectdisplaystructnew"), Path("tutorial/collectsupporter")]
    public SupportSelectDisplayStruct Collect()
    {
        With<LiveCalls>().RefundUnfinished();
        var offered = Of<OfferedHelp>();
        List<OtherPlayer> players = [.. NextOf(isFriend: true, FromFriends), .. NextOf(isFriend: false, FromStrangers)];
        offered.Version++;
        offered.Players = players.ConvertAll(static player => player.PlayerId);
        return new() { SupporterListVersion = $"{offered.Version}", SupporterList = new() { ListData = players.ConvertAll(Show) } };

        IEnumerable<OtherPlayer> NextOf(bool isFriend, int count)
        {
            var friends = With<Friends>().All(FriendType.Friend);
            var all = isFriend ? friends : [.. Master.Of<OtherPlayer>().Except(friends)];
            return Enumerable.Range(offered.Version * count, Math.Min(count, all.Count)).Select(turn => all[turn % all.Count]);
        }
    }

    public bool IsFriend(string playerId) => With<Friends>().TypeOf(playerId) == FriendType.Friend;

    /// <summary>Returns the card that a supporter lends. Null if there is no such player.</summary>
    public TrainedCard? CardOf(string playerId) => With<OtherPlayers>().Find(playerId)?.TrainedFavourite(Master);

    /// <summary>Returns the supporter as a record for the live, or null if the player has chosen none.</summary>
    public LiveSupporterStruct? Show(string playerId, Deck deck) => CardOf(playerId) is not { } card ? null : new()
    {
        CardId = card.ShownCardId,
        Attribute = card.Attribute,
        Rock = card.Rock,
        Pops = card.Pops,
        Ballade = card.Ballade,
        LiveCardSkill = LiveSkills.Show(card, deck),
        LiveLearderSkill = LiveSkills.ShowLeader(Master.Of<LeaderSkill>()[card.Kind.LeaderSkill], deck),
        SupportSkillVoiceId = Voices.Skill(card.CharacterId),
        IsFriend = IsFriend(playerId),
    };

    private SupportSelectSupporterStruct Show(OtherPlayer player)
    {
        var card = player.TrainedFavourite(Master);
        return new()
        {
            PlayerId = player.PlayerId,
            CardId = card.ShownCardId,
            CharacterId = card.CharacterId,
            // The troupe, to which all idols belong.
            GroupId = "1",
            Nickname = player.Nickname,
            CardName = "CardName" + card.Kind.CardId,
            Rock = card.Rock,
            Pops = card.Pops,
            Ballade = card.Ballade,
            LeaderSkillName = "LeaderSkillName" + card.Kind.LeaderSkill,
            LeaderSkillDescription = "LeaderSkillDescription" + card.Kind.LeaderSkill,
            IsFriend = IsFriend(player.PlayerId),
            EventBonusList = With<Events>().BonusesOf(card.Kind.CardId),
        };
    }
}
