/*
 * Plays the game against a sample server whose behaviour is changed by text commands to
 * Server.Switches, and checks the notice that tells the player about a long silence. Each test
 * brings the game to a point where it waits for a reply or a download, makes the server slow or
 * silent, and polls the screen for the notice. Two of them then set the server back to normal and
 * restart from the notice. The last test interrupts paid calls and compares what the player owns
 * before and after.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Framework;

public sealed class SilenceNoticeTests : PlayedGame
{
    private static bool IsNoticeShown => ScreenFinder.Find("SilenceNotice/Notice").Count > 0;

    /// <summary>
    /// The two waits enclose the moment at which the notice appears. It is absent 7 seconds after
    /// the tap and present after 9, while the reply is held back for 12.
    /// </summary>
    [Fact]
    public void A_player_who_waits_long_is_told_so_until_the_reply_arrives()
    {
        GoHome();
        Server.Switches.Set("slow 12 api/");
        Driver.Tap("Footer/Menu/Row/Idols");
        Driver.Wait(7);
        Assert.False(IsNoticeShown);
        Driver.Wait(2);
        Assert.True(IsNoticeShown);
        Until(static () => IsOpen<IdolMenuView>());
        Frames();
        Assert.False(IsNoticeShown);

        // A message that no screen waits for must not cause a notice.
        Server.Switches.Set("quiet api/");
        APIService.Instance.SendInBackground("user/user", new UserStruct());
        // This wait is longer than the 9 seconds after which the notice was seen above, so its
        // absence can't come from looking too early.
        Driver.Wait(12);
        Assert.False(IsNoticeShown);
        Driver.ExpectNoError();
    }

    [Fact]
    public void The_notice_also_appears_during_the_first_download()
    {
        GoToDownload();
        Server.Switches.Set("quiet /content/");
        Until(static () => IsNoticeShown);
        // The server must answer again before the restart, or GoHome would never get there.
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
    }

    [Fact]
    public void The_notice_also_appears_while_a_song_loads()
    {
        Server.Switches.Set("player trained");
        GoHome();
        Driver.Open(nameof(LiveSelectDeckView));
        Driver.Tap("Bottom/Start");
        // The song's files are silenced only after the request that starts the live has been seen.
        // The notice therefore belongs to the loading of the song.
        Until(() => TakeRequests("/api/").Contains("live/livestartstructnew"));
        Server.Switches.Set("quiet livemusic");
        Until(static () => IsNoticeShown);
    }

    [Fact]
    public void A_start_without_a_server_can_be_repeated()
    {
        Server.Switches.Set("quiet");
        Until(static () => IsNoticeShown);
        Server.Switches.Set("normal");
        Restart(() => Driver.Tap("\"Start Again\""));
        GoHome();
    }

    /// <summary>The server executes each call. The player restarts the game, because the reply is lost or has not arrived yet.</summary>
    [Theory]
    [InlineData("lose")]
    [InlineData("slow 30")]
    public void What_was_paid_before_a_restart_is_paid_once_and_not_lost(string fault)
    {
        Server.Switches.Set("player rich");
        GoHome();
        var before = Owned();
        Interrupt("medalshop/buy", new MedalShopGoodsBuyStruct { MedalShopGoodsId = "101", Quantity = 1 });
        Interrupt("shop/shopGoodsBuyStruct", new ShopGoodsBuyStruct("31", 1));
        // The next login gives back what a live has cost that was never played.
        Interrupt("live/livestartstructnew", new LiveStartStruct("6100000011", new(1), new(), isAuto: false, LiveBoostType.None));
        // A purchase that ran twice would show here, for example as 8 medals less instead of 4,
        // and a lost one as no change. The live adds no term, because its cost must have come
        // back.
        Assert.Equal(before with { Medals = before.Medals - 4, Goods = before.Goods + 1, Stars = before.Stars - 10, Stamina = before.Stamina + 30 }, Owned());

        // Sends one call under the fault and restarts the game. The callback fails the test,
        // because a reply that arrives would mean that nothing was interrupted.
        void Interrupt<T>(string call, T request) where T : BaseStruct
        {
            Server.Switches.Set($"{fault} {call}");
            APIService.Instance.Send(call, request, static _ => Assert.Fail("The reply has arrived."));
            RestartAfterError();
        }

        // Asks the server for the amounts. Free and paid stars are added up, and an item that is
        // missing from the list counts as 0.
        Possessions Owned()
        {
            var money = CallServer("user/usermoney", new UserMoneyStruct());
            return new(money.Medal, money.FreeStone + money.PaidStone, CallServer("user/userparameter", new UserParameterStruct()).Stamina,
                CallServer("item/collect", new UserItemList()).ListData.Find(static item => item.ItemId == "10")?.Quantity ?? 0);
        }
    }

    private sealed record Possessions(int Medals, int Stars, int Stamina, int Goods);
}
