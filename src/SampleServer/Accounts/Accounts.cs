using System.Security.Cryptography;
using System.Text;

namespace Tivane.SampleServer;

/// <summary>
/// Creates accounts and logs players in. Paths with <see cref="PathAttribute.NeedsNoLogin"/> can be called before the login. Tokens and session ids
/// are only saved as hashes.
/// </summary>
internal sealed class Accounts : Area
{
    private const string NumbersKey = "accounts";
    private const int FirstUserId = 10001;
    private const int SecretLength = 32;

    [Path("account/create", NeedsNoLogin = true)]
    public GuestStruct Create()
    {
        var guest = new GuestStruct { GuestId = Guid.NewGuid().ToString("N"), AuthToken = NewSecret() };
        CreateAccount(guest.GuestId, guest.AuthToken);
        return guest;
    }

    [Path("account/login", NeedsNoLogin = true)]
    public LoginStruct Login()
    {
        var (guestId, token) = (Call.Field("guest_id"), Call.Field("auth_token"));
        var account = Call.Work.Find<Account>(KeyOf(guestId));
        // If the server has lost its state, the device's account is missing. Its player begins anew with the same login data, because after an error
        // they could never play again.
        if (account is null && Guid.TryParseExact(guestId, "N", out _) && token.Length == SecretLength)
        {
            account = CreateAccount(guestId, token);
            if (Call.Work.MayLackDocuments)
            {
                // The new account is saved before the exception is thrown, so that the next login finds it and the message is shown only once.
                Call.Work.Save();
                throw Refusal.ForLostProgress;
            }
        }
        if (account is null || account.TokenHash != Hash(token)) throw new Refusal(Refusal.Unknown, "There is no such account.");
        EndSession(account.UserId);
        // The first login on a new device ends the transfer code that moved the account there. Deleting a document works without its class.
        if (account.Code.Length > 0) Call.Work.Remove<object>(account.Code);
        account.Code = "";
        if (Call.PreparedPlayer is { } prepared)
        {
            // The prepared player gets a new id, so that neither the server nor the device mixes their data with those of the previous player.
            account.UserId = NewUserId();
            prepared.Fill(new(account.UserId, Call.Work, Master, Now), Master);
        }
        // Tidings are the news for the home screen. The last ones may not have arrived in the old session, so the new session gets them again. The
        // client also requests the offers anew after a login; HasPlannedOffers says whether it has done so.
        var tidings = new Player(account.UserId, Call.Work, Master, Now).Of<Tidings>();
        (tidings.OnTheWay, tidings.HasPlannedOffers) = (null, false);
        var session = NewSecret();
        var hash = Hash(session);
        Call.Work.Put(NewestKeyOf(account.UserId), new NewestSession { Hash = hash });
        Call.Work.Put(SessionKeyOf(hash), new Session { UserId = account.UserId });
        // Clients don't read the result.
        return new() { Result = 1, PhpSessId = session, UserId = account.UserId };
    }

    /// <summary>Lets a new player begin with the tutorial, whose first step asks for name and birthday.</summary>
    public static void BeginTutorial(Player newcomer)
    {
        newcomer.Of<Lessons>().Progress = TutorialProgress.InputUser;
        newcomer.Of<Profile>().Nickname = "";
    }

    public static string? FindUser(Work work, string session) => work.Find<Session>(SessionKeyOf(Hash(session)))?.UserId;

    /// <summary>Whether there is a player with this user id.</summary>
    public bool Has(string userId) =>
        Call.Work.Find<NewestSession>(NewestKeyOf(userId)) is not null || Call.Work.Find<Profile>(Player.KeyOf<Profile>(userId)) is not null;

    /// <summary>Creates the login data for one more device of a player.</summary>
    /// <param name="code">Key of the transfer code that is deleted after the first login with this data.</param>
    public GuestStruct AddLogin(string userId, string code)
    {
        var guest = new GuestStruct { GuestId = Guid.NewGuid().ToString("N"), AuthToken = NewSecret() };
        Call.Work.Put(KeyOf(guest.GuestId), new Account { UserId = userId, TokenHash = Hash(guest.AuthToken), Code = code });
        return guest;
    }

    public static string NewSecret() => RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>Ends the player's present session, so that only the device with the latest login can play.</summary>
    private void EndSession(string userId)
    {
        if (Call.Work.Find<NewestSession>(NewestKeyOf(userId)) is { } newest) Call.Work.Remove<Session>(SessionKeyOf(newest.Hash));
    }

    private Account CreateAccount(string guestId, string token)
    {
        var account = Call.Work.Put(KeyOf(guestId), new Account { UserId = NewUserId(), TokenHash = Hash(token) });
        BeginTutorial(new(account.UserId, Call.Work, Master, Now));
        return account;
    }

    private string NewUserId()
    {
        var numbers = Call.Work.Find<AccountNumbers>(NumbersKey) ?? Call.Work.Put(NumbersKey, new AccountNumbers());
        string userId;
        // If the counter was lost, it begins at 0 again. Then ids that are already taken are skipped.
        do userId = $"{FirstUserId + numbers.Count++}";
        while (Has(userId));
        return userId;
    }

    private static string KeyOf(string guestId) => "account/" + guestId;

    private static string SessionKeyOf(string hash) => "session/" + hash;

    private static string NewestKeyOf(string userId) => "newest/" + userId;

    private sealed class AccountNumbers
    {
        public int Count;
    }

    private sealed class Account
    {
        public string UserId = "";
        public string TokenHash = "";

        /// <summary>Key of the transfer code that brought this login to its device. Empty after the first login.</summary>
        public string Code = "";
    }

    /// <summary>The player's only valid session, on whichever device.</summary>
    private sealed class NewestSession
    {
        public string Hash = "";
    }

    /// <summary>Says which player a session belongs to. Saved under the hash of the session's id.</summary>
    private sealed class Session
    {
        public string UserId = "";
    }
}
