namespace Tivane.SampleServer;

/// <summary>The last ones who offered a player their help.</summary>
internal sealed class OfferedHelp
{
    public int Version;
    public List<string> Players = [];
}

/// <summary>Friends and strangers who lend their favourite.</summary>
internal sealed class Supporters : Area
{
    /// <summary>
    /// Fewer than the rules' twenty, half of them friends, and of any rank. Those are for crowds: here they would be all players there are, and
    /// the same ones each time.
    /// </summary>
    private const int FromFriends = 3, FromStrangers = 5;

    /// <summary>Others each time, until all have had their turn.</summary>
    [Path("supporter/supportselectdisplaystructnew"), Path("tutorial/collectsupporter")]
    public SupportSelectDisplayStruct Collect()
    {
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

    /// <summary>The card that somebody lends; nothing when nobody helps.</summary>
    public TrainedCard? CardOf(string playerId) => With<OtherPlayers>().Find(playerId)?.Favourite(Master);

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
        var card = player.Favourite(Master);
        return new()
        {
            PlayerId = player.PlayerId,
            CardId = card.ShownCardId,
            CharacterId = card.CharacterId,
            GroupId = "1",
            Nickname = player.Nickname,
            CardName = "CardName" + card.Kind.CardId,
            Rock = card.Rock,
            Pops = card.Pops,
            Ballade = card.Ballade,
            LeaderSkillName = "LeaderSkillName" + card.Kind.LeaderSkill,
            LeaderSkillDescription = "LeaderSkillDescription" + card.Kind.LeaderSkill,
            IsFriend = IsFriend(player.PlayerId),
            EventBonusList = EventCard.BonusesOf(card.Kind.CardId, Master),
        };
    }
}
