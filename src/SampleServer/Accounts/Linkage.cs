namespace Tivane.SampleServer;

/// <summary>Moves an account to another device, with a transfer code and a password. The old device can still log in.</summary>
internal sealed class Linkage : Area
{
    /// <summary>
    /// After so many wrong passwords a transfer code becomes invalid, because somebody may be guessing. The account's owner can create a new one at
    /// any time.
    /// </summary>
    private const int MaxWrongPasswords = 5;

    [Path("linkage/publish")]
    public DataLinkageCreateStruct Publish(DataLinkageCreateStruct request)
    {
        var code = new DataLinkageCreateStruct { LinkageId = Accounts.NewSecret(), Token = Accounts.NewSecret() };
        var published = Of<PublishedCode>();
        if (published.Key.Length > 0) Call.Work.Remove<LinkageCode>(published.Key);
        published.Key = KeyOf(code.LinkageId);
        Call.Work.Put(published.Key, new LinkageCode { UserId = UserId, ProofHash = ProofOf(code.Token, request.Password) });
        return code;
    }

    [Path("linkage/get-account")]
    public DataLinkageReadStruct GetAccount(DataLinkageReadStruct request) =>
        Find(request.LinkageId, request.Token, request.Password) is { } code
            // A player who hasn't even entered a name would lose nothing by the move, so no data of the current account is shown.
            ? new() { Current = Of<Profile>().Nickname.Length > 0 ? Summary() : new(), Source = As<Linkage>(code.UserId).Summary() }
            : new() { StatusCode = StatusCode.Error };

    /// <summary>
    /// Returns the login data for the new device. The transfer code remains valid until the first login with this data, because the reply may get
    /// lost, or the device may be full.
    /// </summary>
    [Path("linkage/select")]
    public DataLinkageSelectStruct Select(DataLinkageSelectStruct request)
    {
        if (Find(request.LinkageId, request.Token, request.Password) is not { } code) return new() { StatusCode = StatusCode.Error };
        // The player keeps the account that is already on this device.
        if (request.UserId == With<Users>().User().PlayerId) return new();
        if (request.UserId != As<Users>(code.UserId).User().PlayerId) return new() { StatusCode = StatusCode.Error };
        var login = With<Accounts>().AddLogin(code.UserId, KeyOf(request.LinkageId));
        return new() { GuestId = login.GuestId, AuthToken = login.AuthToken };
    }

    private static string KeyOf(string id) => "linkage/" + Accounts.Hash(id);

    /// <summary>
    /// Returns a hash of the password together with the token. The hash of a short password alone could be found by trying all passwords.
    /// </summary>
    private static string ProofOf(string token, string password) => Accounts.Hash($"{token}/{password}");

    /// <summary>Returns the transfer code if it is valid and the password is right, otherwise null.</summary>
    private LinkageCode? Find(string id, string token, string password)
    {
        var code = Call.Work.Find<LinkageCode>(KeyOf(id));
        if (code is null or { Misses: >= MaxWrongPasswords }) return null;
        if (code.ProofHash == ProofOf(token, password)) return code;
        code.Misses++;
        return null;
    }

    /// <summary>
    /// Describes the player's account to the client. The <c>UserId</c> in this record is the id that players see, not the server's own.
    /// </summary>
    private DataLinkageUserStruct Summary()
    {
        var (user, money) = (With<Users>().User(), With<Items>().Money());
        return new()
        {
            UserId = user.PlayerId,
            Nickname = user.Nickname,
            Rank = With<Parameters>().Parameter().Rank,
            CardQuantity = Of<CardBox>().Cards.Count,
            CardCapacity = ConstList.CARD_LIST_MAX_QUANTITY,
            PaidStarQuantity = money.PaidStone,
            TotalStarQuantity = money.PaidStone + money.FreeStone,
        };
    }

    private sealed class LinkageCode
    {
        public string UserId = "";
        public string ProofHash = "";

        /// <summary>How many wrong passwords were entered with this code.</summary>
        public int Misses;
    }

    /// <summary>The only valid transfer code of a player. A new one replaces it.</summary>
    private sealed class PublishedCode
    {
        public string Key = "";
    }
}
