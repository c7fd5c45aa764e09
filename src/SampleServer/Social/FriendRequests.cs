/*
 * Stores friend requests that follow a live, and builds the supporter record that can lead to one.
 * Both methods share the ids in SentRequests: once Send has added an id, Offer returns an empty
 * record for it.
 */
namespace Tivane.SampleServer;

/// <summary>The players whom somebody has asked for their friendship.</summary>
internal sealed class SentRequests
{
    public List<string> Players = [];
}

internal sealed class FriendRequests : Area
{
    [Path("friend/send-request-from-live-result")]
    public SendFriendRequestStruct Send(SendFriendRequestStruct request)
    {
        var player = Master.Of<OtherPlayer>().Find(request.ReceiverPlayerId);
        // The row's own RequestStatus decides the outcome; an id without a row gives
        // NotFoundPlayerId.
        var status = player?.RequestStatus ?? StatusCode.NotFoundPlayerId;
        // A refused request isn't stored, so Offer can still suggest that player. Repeating an
        // accepted one adds no second entry.
        if (status == StatusCode.OK && !Of<SentRequests>().Players.Contains(request.ReceiverPlayerId)) Of<SentRequests>().Players.Add(request.ReceiverPlayerId);
        return new(request.ReceiverPlayerId) { StatusCode = status };
    }

    /// <summary>Somebody who has helped and could be asked; an empty record when he is a friend already, or has been asked.</summary>
    public LiveResultSupporterStruct Offer(string playerId)
    {
        // The pattern also fails on null, so an unknown id gets the empty record too.
        if (Master.Of<OtherPlayer>().Find(playerId) is not { IsFriend: false } player || Of<SentRequests>().Players.Contains(playerId)) return new();
        // A player who gets this far must have a card, because its values are read without a null
        // check.
        var card = With<Supporters>().CardOf(playerId)!;
        return new()
        {
            PlayerId = playerId,
            Rank = player.Rank,
            CardId = card.ShownCardId,
            Nickname = player.Nickname,
            Comment = player.Comment,
            Attribute = card.Attribute,
            Rock = card.Rock,
            Pops = card.Pops,
            Ballade = card.Ballade,
            LeaderSkillName = "LeaderSkillName" + card.Kind.LeaderSkill,
            LeaderSkillDescription = "LeaderSkillDescription" + card.Kind.LeaderSkill,
        };
    }
}
