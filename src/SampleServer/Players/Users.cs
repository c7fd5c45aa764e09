namespace Tivane.SampleServer;

internal sealed class Users : Area
{
    /// <summary>
    /// Multiplying a user id by <c>Shuffle</c> gives the nine-digit id that players see, and multiplying that by <c>Unshuffle</c> gives the user id
    /// again; both modulo <c>Ids</c>. No two players get the same id, because <c>Shuffle</c> has no factor in common with 10.
    /// </summary>
    private const long Shuffle = 387_420_489, Unshuffle = 513_180_409, Ids = 1_000_000_000;

    [Path("user/user"), Path("userDataCache/userStruct"), CachedByClient, WithMasterData]
    public UserStruct User()
    {
        var profile = Of<Profile>();
        var favourite = Of<CardBox>().Favourite(profile);
        return new()
        {
            UserId = UserId,
            PlayerId = $"{long.Parse(UserId) * Shuffle % Ids:D9}",
            Nickname = profile.Nickname,
            FirstName = profile.FirstName.Length > 0 ? profile.FirstName : profile.Nickname,
            FamilyName = profile.FamilyName,
            UserCardId = favourite.Id,
            CardId = favourite.Trained(Master).ShownCardId,
            CharacterId = favourite.Trained(Master).CharacterId,
            MainDeckIndex = Of<Decks>().Main,
        };
    }

    /// <summary>Returns the user id that belongs to a player id, even if there is no such player. Empty if the text can't be a player id.</summary>
    public static string UserIdOf(string playerId) =>
        long.TryParse(playerId, out var id) && id is > 0 and < Ids ? $"{id * Unshuffle % Ids}" : "";

    [Path("favorite/set")]
    public FavoriteUpdateStruct SetFavourite(FavoriteUpdateStruct request)
    {
        if (!Of<CardBox>().Cards.Exists(card => card.Id == request.UserCardId))
            throw new Refusal(Refusal.Unknown, $"The player has no card '{request.UserCardId}' that could be the favourite.");
        Of<Profile>().FavouriteCard = request.UserCardId;
        return request;
    }
}
