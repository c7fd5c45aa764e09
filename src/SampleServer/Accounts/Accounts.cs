using System.Security.Cryptography;
using System.Text;

namespace Tivane.SampleServer;

/// <summary>Creates players and lets them in. Of what proves who they are only a hash is kept.</summary>
internal sealed class Accounts : Area
{
    private const string LastNumber = "accounts";
    private const int FirstUserId = 10001;
    private const int SecretLength = 32;

    [Path("account/create", IsOpen = true)]
    public GuestStruct Create()
    {
        var guest = new GuestStruct { GuestId = Guid.NewGuid().ToString("N"), AuthToken = NewSecret() };
        Begin(guest.GuestId, guest.AuthToken);
        return guest;
    }

    [Path("account/login", IsOpen = true)]
    public LoginStruct Login()
    {
        var (guestId, token) = (Call.Field("guest_id"), Call.Field("auth_token"));
        var account = Call.Work.Find<Account>(KeyOf(guestId));
        // A server that has lost its state knows nobody. Its players begin anew; refused, they could never play again.
        if (account is null && Guid.TryParseExact(guestId, "N", out _) && token.Length == SecretLength)
        {
            account = Begin(guestId, token);
            if (Call.Work.IsAfterLoss)
            {
                // The next login finds the new account, so that he is told once.
                Call.Work.Save();
                throw Refusal.ForLostProgress;
            }
        }
        if (account is null || account.TokenHash != Hash(token)) throw new Refusal(Refusal.Unknown, "There is no such account.");
        EndSession(account.UserId);
        // What a code has brought is there: the code has done its work.
        if (account.Code.Length > 0) Call.Work.Remove<object>(account.Code);
        account.Code = "";
        if (Call.PreparedPlayer is { } prepared)
        {
            // Under a number of his own nothing is left of the one before, neither here nor on the device.
            account.UserId = NewUserId();
            prepared.Fill(new(account.UserId, Call.Work, Master, Now), Master);
        }
        // What the old session was still to hear, this one is told.
        var tidings = new Player(account.UserId, Call.Work, Master, Now).Of<Tidings>();
        (tidings.OnTheWay, tidings.HasPlannedOffers) = (null, false);
        var session = NewSecret();
        var hash = Hash(session);
        Call.Work.Put(NewestKeyOf(account.UserId), new NewestSession { Hash = hash });
        Call.Work.Put(SessionKeyOf(hash), new Session { UserId = account.UserId });
        return new() { Result = 1, PhpSessId = session, UserId = account.UserId };
    }

    /// <summary>He is asked for his name and birthday, and shown everything.</summary>
    public static void Welcome(Player newcomer)
    {
        newcomer.Of<Lessons>().Progress = TutorialProgress.InputUser;
        newcomer.Of<Profile>().Nickname = "";
    }

    public static string? FindUser(Work work, string session) => work.Find<Session>(SessionKeyOf(Hash(session)))?.UserId;

    /// <summary>Whether this number is somebody's.</summary>
    public bool Has(string userId) =>
        Call.Work.Find<NewestSession>(NewestKeyOf(userId)) is not null || Call.Work.Find<Profile>(Player.KeyOf<Profile>(userId)) is not null;

    /// <summary>One more device that may play as somebody.</summary>
    /// <param name="code">The key of what ends with its first login.</param>
    public GuestStruct AddLogin(string userId, string code)
    {
        var guest = new GuestStruct { GuestId = Guid.NewGuid().ToString("N"), AuthToken = NewSecret() };
        Call.Work.Put(KeyOf(guest.GuestId), new Account { UserId = userId, TokenHash = Hash(guest.AuthToken), Code = code });
        return guest;
    }

    public static string NewSecret() => RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>Whoever logs in on another device ends the play on this one.</summary>
    private void EndSession(string userId)
    {
        if (Call.Work.Find<NewestSession>(NewestKeyOf(userId)) is { } newest) Call.Work.Remove<Session>(SessionKeyOf(newest.Hash));
    }

    private Account Begin(string guestId, string token)
    {
        var account = Call.Work.Put(KeyOf(guestId), new Account { UserId = NewUserId(), TokenHash = Hash(token) });
        Welcome(new(account.UserId, Call.Work, Master, Now));
        return account;
    }

    private string NewUserId()
    {
        var numbers = Call.Work.Find<AccountNumbers>(LastNumber) ?? Call.Work.Put(LastNumber, new AccountNumbers());
        string userId;
        // Where the count was lost, it goes on behind all numbers that are taken.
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

        /// <summary>Of the code that brought this login to its device, until it has been used.</summary>
        public string Code = "";
    }

    /// <summary>A player's one session, whichever of his devices it is on.</summary>
    private sealed class NewestSession
    {
        public string Hash = "";
    }

    private sealed class Session
    {
        public string UserId = "";
    }
}
