namespace Tivane;

/// <summary>Plays the spoken line of an idol who has become the leader of a deck.</summary>
internal static class LeaderVoice
{
    /// <summary><see cref="CharacterVoiceService.PlayForCharacterId"/> inserts the idol's number into this cue name.</summary>
    private const string LeaderDecideVoiceCueBase = "720010017";

    /// <param name="userCardId">Id of the leader's card. If it is null or not among the cached cards, no line is played.</param>
    public static void Play(string? userCardId)
    {
        if (UserService.Instance.StructCache.Get<UserCardList>()?.ListData.Find(card => card.UserCardId == userCardId) is { } card)
            CharacterVoiceService.Instance.PlayForCharacterId(LeaderDecideVoiceCueBase, int.Parse(card.CharacterId));
    }
}
