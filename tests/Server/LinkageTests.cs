namespace Tivane.Tests.Server;

/// <summary>An account goes to another device, and nobody loses his.</summary>
public sealed class LinkageTests : IDisposable
{
    private const string Password = "secret melody";

    private readonly TestServer server = new();
    private readonly TestPlayer owner, other;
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
    public void A_code_opens_only_with_all_its_parts_and_a_new_one_ends_it()
    {
        var code = Publish();
        Assert.Equal("", code.Password);
        Assert.DoesNotContain('_', code.LinkageId + code.Token);
        var read = Read(code);
        Assert.Equal((StatusCode.OK, owner.Call<UserStruct>("user/user").PlayerId), (read.StatusCode, read.Source.UserId));
        Assert.Equal((other.Call<UserStruct>("user/user").PlayerId, 1, other.Call<UserCardList>("card/collect").Count, ConstList.CARD_LIST_MAX_QUANTITY),
            (read.Current.UserId, read.Current.Rank, read.Current.CardQuantity, read.Current.CardCapacity));
        Assert.Equal((0, other.Call<UserMoneyStruct>("user/usermoney").FreeStone), (read.Current.PaidStarQuantity, read.Current.TotalStarQuantity));

        AssertRefused(new() { LinkageId = code.LinkageId, Token = code.Token }, "secret malody");
        AssertRefused(new() { LinkageId = code.LinkageId, Token = code.LinkageId }, Password);
        AssertRefused(new() { LinkageId = code.Token, Token = code.Token }, Password);
        var next = Publish();
        AssertRefused(code, Password);
        Assert.Equal(StatusCode.OK, Read(next).StatusCode);
    }

    [Fact]
    public void Who_guesses_passwords_ends_the_code_and_nothing_else()
    {
        var code = Publish();
        for (var guess = 1; guess <= 4; guess++) Assert.Equal(StatusCode.Error, Read(code, $"guess {guess}").StatusCode);
        Assert.Equal(StatusCode.OK, Read(code).StatusCode);
        Assert.Equal(StatusCode.Delete, Read(code, "guess 5").StatusCode);
        server.Restart();
        Assert.Equal((StatusCode.Delete, ""), (Read(code).StatusCode, Select(code, ownerId).GuestId));
        Assert.Equal(StatusCode.OK, Read(Publish()).StatusCode);
    }

    [Fact]
    public void A_code_works_until_somebody_has_logged_in_with_what_it_brought()
    {
        var code = Publish();
        var source = Read(code).Source.UserId;
        var lost = Select(code, source);
        var login = Select(code, source);
        Assert.NotEqual(lost.GuestId, login.GuestId);
        // Nobody has lost anything yet.
        var before = other.UserId;
        Assert.Equal(before, other.LogIn().UserId);

        // Who steals the server's disk can do nothing with it.
        server.Restart(file =>
        {
            var kept = File.ReadAllText(file);
            Assert.Contains(login.GuestId, kept);
            Assert.All([code.LinkageId, code.Token, Password, login.AuthToken], secret => Assert.DoesNotContain(secret, kept));
        });

        other.LogIn(login.GuestId, login.AuthToken);
        Assert.Equal(owner.UserId, other.UserId);
        AssertRefused(code, Password);
        // The old device has its login still, but only one of them can play.
        Assert.Equal("1004", owner.Refused<UserStruct>("user/user").ErrorCode);
        owner.LogIn().Call<UserStruct>("user/user");
        Assert.Equal("1004", other.Refused<UserStruct>("user/user").ErrorCode);
    }

    [Fact]
    public void Who_keeps_his_present_account_gets_no_login_and_nobody_gets_a_strangers()
    {
        var code = Publish();
        var kept = Select(code, Read(code).Current.UserId);
        Assert.Equal((StatusCode.OK, "", ""), (kept.StatusCode, kept.GuestId, kept.AuthToken));
        using var stranger = new TestPlayer(server).Begin();
        var refused = Select(code, stranger.Call<UserStruct>("user/user").PlayerId);
        Assert.Equal((StatusCode.Error, ""), (refused.StatusCode, refused.GuestId));
    }

    [Fact]
    public void Only_its_own_token_opens_an_account()
    {
        var code = Publish();
        var (first, second) = (Select(code, ownerId), Select(code, ownerId));
        string[] wrong = ["", second.AuthToken, first.AuthToken[1..], first.AuthToken.ToUpperInvariant(), new('0', first.AuthToken.Length)];
        // A login that is refused brings nothing to go on with.
        Assert.DoesNotContain(wrong, token => Record.Exception(() => other.LogIn(first.GuestId, token)) is null);
        Assert.Equal(owner.UserId, other.LogIn(first.GuestId, first.AuthToken).UserId);
    }

    private TestPlayer BeginNamed()
    {
        server.Running.Switches.Set("player trained");
        return new TestPlayer(server).Begin();
    }

    private DataLinkageCreateStruct Publish() => owner.Call("linkage/publish", new DataLinkageCreateStruct { Password = Password });

    private DataLinkageReadStruct Read(DataLinkageCreateStruct code, string password = Password) =>
        other.Call("linkage/get-account", new DataLinkageReadStruct { LinkageId = code.LinkageId, Token = code.Token, Password = password });

    private DataLinkageSelectStruct Select(DataLinkageCreateStruct code, string userId, string password = Password) =>
        other.Call("linkage/select", new DataLinkageSelectStruct { LinkageId = code.LinkageId, Token = code.Token, Password = password, UserId = userId });

    private void AssertRefused(DataLinkageCreateStruct code, string password)
    {
        var read = Read(code, password);
        Assert.Equal((StatusCode.Error, "", ""), (read.StatusCode, read.Source.UserId, read.Current.UserId));
        var selected = Select(code, ownerId, password);
        Assert.Equal((StatusCode.Error, ""), (selected.StatusCode, selected.GuestId));
    }
}
