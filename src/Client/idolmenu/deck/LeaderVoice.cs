namespace Tivane;

/// <summary>What an idol says when she is to lead a deck.</summary>
internal static class LeaderVoice
{
    private const string LeaderDecideVoiceCueBase = "720010017";

    /// <param name="userCardId">Her card. Without one, nobody speaks.</param>
    public static void Play(string? userCardId)
    {
        if (UserService.Instance.StructCache.Get<UserCardList>()?.ListData.Find(card => card.UserCardId == userCardId) is { } card)
            CharacterVoiceService.Instance.PlayForCharacterId(LeaderDecideVoiceCueBase, int.Parse(card.CharacterId));
    }
}
