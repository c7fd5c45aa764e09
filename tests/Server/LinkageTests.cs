/*
 * Plays both sides of an account transfer on one server: the owner publishes a code, and the other
 * player reads it, selects an account and receives a login for it. The helpers Publish, Read and
 * Select each send one of these calls, and AssertRefused checks that a code opens nothing. Reading
 * and selecting leave the code valid; it ends with a newer code, the fifth wrong password, or the
 * first login to the transferred account. Both players are created anew for each test.
 */
namespace Tivane.Tests.Server;

/// <summary>Moves an account to another device by a transfer code and a password.</summary>
public sealed class LinkageTests : IDisposable
{
    private const string Password = "secret melody";

    private readonly TestServer server = new();
    private readonly TestPlayer owner, other;
    /// <summary>
    /// The PlayerId from user/user, which is the value the transfer calls carry as UserId.
    /// </summary>
    private readonly string ownerId;

    public LinkageTests()
    {
        owner = BeginNamed();
        other = BeginNamed();
        ownerId = owner.Call<UserStruct>("user/user").PlayerId;
    }

    public void Dispose()
    {
        owner.Dispose();
        other.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_transfer_code_needs_id_token_and_password_and_expires_when_a_new_one_is_issued()
    {
        var code = Publish();
        Assert.Equal("", code.Password);
        // Id and token are checked together: neither may contain an underscore.
        Assert.DoesNotContain('_', code.LinkageId + code.Token);
        // The reply describes two accounts: Source is the one behind the code, and Current is that
        // of the device which asks.
        var read = Read(code);
        Assert.Equal((StatusCode.OK, owner.Call<UserStruct>("user/user").PlayerId), (read.StatusCode, read.Source.UserId));
        Assert.Equal(other.Call<UserStruct>("user/user").PlayerId, read.Current.UserId);
        Assert.Equal(1, read.Current.Rank);
        Assert.Equal(other.Call<UserCardList>("card/collect").Count, read.Current.CardQuantity);
        Assert.Equal(ConstList.CARD_LIST_MAX_QUANTITY, read.Current.CardCapacity);
        Assert.Equal(0, read.Current.PaidStarQuantity);
        Assert.Equal(other.Call<UserMoneyStruct>("user/usermoney").FreeStone, read.Current.TotalStarQuantity);

        // Each of these three attempts has exactly one wrong part: the password by a single
        // letter, then the token, then the id.
        AssertRefused(new() { LinkageId = code.LinkageId, Token = code.Token }, "secret malody");
        AssertRefused(new() { LinkageId = code.LinkageId, Token = code.LinkageId }, Password);
        AssertRefused(new() { LinkageId = code.Token, Token = code.Token }, Password);
        var next = Publish();
        // The old code fails although all its parts are right, because the owner has published
        // another one since.
        AssertRefused(code, Password);
        Assert.Equal(StatusCode.OK, Read(next).StatusCode);
    }

    [Fact]
    public void A_transfer_code_expires_after_five_wrong_passwords()
    {
        var code = Publish();
        for (var guess = 1; guess <= 4; guess++) Assert.Equal(StatusCode.Error, Read(code, $"guess {guess}").StatusCode);
        // A correct password in between succeeds but does not reset the count: 4 wrong ones before
        // it and 1 after it make 5.
        Assert.Equal(StatusCode.OK, Read(code).StatusCode);
        Assert.Equal(StatusCode.Error, Read(code, "guess 5").StatusCode);
        // After the restart, the code must still be expired, so the expiry can't be held in memory
        // only.
        server.Restart();
        Assert.Equal((StatusCode.Error, ""), (Read(code).StatusCode, Select(code, ownerId).GuestId));
        Assert.Equal(StatusCode.OK, Read(Publish()).StatusCode);
    }

    [Fact]
    public void A_transfer_code_can_be_used_again_until_the_new_device_has_logged_in()
    {
        var code = Publish();
        var source = Read(code).Source.UserId;
        // Stands for a reply that never reached the device. Selecting again has to work and issues
        // a different login.
        var lost = Select(code, source);
        var login = Select(code, source);
        Assert.NotEqual(lost.GuestId, login.GuestId);
        // Until the other device logs in to the new account, it keeps its own one.
        var before = other.UserId;
        Assert.Equal(before, other.LogIn().UserId);

        // The database contains no secret as plain text, so a stolen copy of it opens no account.
        server.Restart(file =>
        {
            var kept = File.ReadAllText(file);
            // The GuestId is stored as plain text. Finding it proves that this search would also
            // find the secrets if they were in the file.
            Assert.Contains(login.GuestId, kept);
            Assert.All([code.LinkageId, code.Token, Password, login.AuthToken], secret => Assert.DoesNotContain(secret, kept));
        });

        other.LogIn(login.GuestId, login.AuthToken);
        Assert.Equal(owner.UserId, other.UserId);
        // The login in the line above used up the code, not the two selections before it.
        AssertRefused(code, Password);
        // The old device still has its login, but only the device that has logged in last can play.
        Assert.Equal("1004", owner.Refused<UserStruct>("user/user").ErrorCode);
        // A new login of the owner takes the session back, so now the other device is the one
        // refused.
        owner.LogIn().Call<UserStruct>("user/user");
        Assert.Equal("1004", other.Refused<UserStruct>("user/user").ErrorCode);
    }

    [Fact]
    public void Keeping_the_current_account_returns_no_login_and_a_strangers_account_is_refused()
    {
        var code = Publish();
        // Selecting the account that the device already has succeeds, but there is nothing to hand
        // over, so the login fields stay empty.
        var kept = Select(code, Read(code).Current.UserId);
        Assert.Equal(StatusCode.OK, kept.StatusCode);
        Assert.Equal("", kept.GuestId);
        Assert.Equal("", kept.AuthToken);
        // This account exists on the server but is neither the source of the code nor the current
        // account of the device that asks.
        using var stranger = new TestPlayer(server).Begin();
        var refused = Select(code, stranger.Call<UserStruct>("user/user").PlayerId);
        Assert.Equal((StatusCode.Error, ""), (refused.StatusCode, refused.GuestId));
    }

    [Fact]
    public void A_login_works_only_with_the_exact_token_that_was_issued_for_it()
    {
        var code = Publish();
        // Two valid logins for the same account, so that the token of one can be tried with the id
        // of the other.
        var (first, second) = (Select(code, ownerId), Select(code, ownerId));
        // An empty token, that of the other login, one without its first character, one in
        // capitals, and zeros of the right length.
        string[] wrong = ["", second.AuthToken, first.AuthToken[1..], first.AuthToken.ToUpperInvariant(), new('0', first.AuthToken.Length)];
        // After a refused login, LogIn throws an exception, because the reply contains no session.
        Assert.DoesNotContain(wrong, token => Record.Exception(() => other.LogIn(first.GuestId, token)) is null);
        // The right token still works after all the wrong ones, so failed attempts don't use up
        // the login.
        Assert.Equal(owner.UserId, other.LogIn(first.GuestId, first.AuthToken).UserId);
    }

    private TestPlayer BeginNamed()
    {
        // The command has to come before Begin, because it decides what kind of player the server
        // creates.
        server.Running.Switches.Set("player trained");
        return new TestPlayer(server).Begin();
    }

    private DataLinkageCreateStruct Publish() => owner.Call("linkage/publish", new DataLinkageCreateStruct { Password = Password });

    private DataLinkageReadStruct Read(DataLinkageCreateStruct code, string password = Password) =>
        other.Call("linkage/get-account", new DataLinkageReadStruct { LinkageId = code.LinkageId, Token = code.Token, Password = password });

    private DataLinkageSelectStruct Select(DataLinkageCreateStruct code, string userId, string password = Password) =>
        other.Call("linkage/select", new DataLinkageSelectStruct { LinkageId = code.LinkageId, Token = code.Token, Password = password, UserId = userId });

    /// <summary>
    /// Tries both calls, since a code that can't be read must not hand out a login through
    /// linkage/select either. The refused replies must also leave the account ids empty, so they
    /// reveal neither account.
    /// </summary>
    private void AssertRefused(DataLinkageCreateStruct code, string password)
    {
        var read = Read(code, password);
        Assert.Equal(StatusCode.Error, read.StatusCode);
        Assert.Equal("", read.Source.UserId);
        Assert.Equal("", read.Current.UserId);
        var selected = Select(code, ownerId, password);
        Assert.Equal((StatusCode.Error, ""), (selected.StatusCode, selected.GuestId));
    }
}
