namespace Tivane.Tests.Home;

/// <summary>Tests how the player leaves screens in which something can be open: a post, a song's lyrics, or an enlarged picture.</summary>
public sealed class BackTests : PlayedGame
{
    /// <summary>Frames between two actions of a quick player. An enlarged picture takes 18 frames to grow and to shrink.</summary>
    private static readonly int[] delays = [0, 4, 15, 30];

    public BackTests()
    {
        Server.Switches.Set("player reader");
        GoHome();
    }

    [Theory]
    [InlineData(nameof(SNSView), "Post1/Icon", "Reader")]
    [InlineData(nameof(JukeBoxMusicDetailView), "Read", "Lyrics")]
    [InlineData(nameof(BookStillAlbumView), "Stills/Still", "Zoom/Window")]
    [InlineData(nameof(BookIdolFileCardDetailView), "Zoom/Card", "Zoom/Dark")]
    [InlineData(nameof(IdolMenuCardDetailView), "Zoom/Card", "Zoom/Dark")]
    [InlineData(nameof(OtherUserCardDetailPopupView), "Zoom/Card", "Zoom/Dark")]
    public void The_back_key_closes_what_is_open_and_only_then_the_screen(string screen, string opener, string part)
    {
        // The first visit loads what stays in memory.
        Open(screen);
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(screen);
        GoHome();
        var before = CountResources();
        foreach (var delay in delays)
        {
            Open(screen);
            Driver.Tap(opener);
            Frames(delay);
            Driver.Press(KeyCode.Escape);
            Driver.Wait(0.5);
            Driver.View(screen);
            // The key has no effect while a picture grows, so the picture may still be open.
            if (!IsSeen(part)) Driver.Tap(opener);
            Driver.Wait(0.5);
            Driver.Press(KeyCode.Escape);
            Frames(delay);
            var isClosing = IsSeen(part);
            Driver.Press(KeyCode.Escape);
            if (isClosing)
            {
                Driver.Wait(0.5);
                Driver.View(screen);
                Assert.False(IsSeen(part));
                Driver.Press(KeyCode.Escape);
            }
            Driver.ExpectNone(screen);
        }
        GoHome();
        Assert.Equal(before, CountResources());
    }

    [Theory]
    [InlineData(nameof(SNSView), "Post1/Icon", nameof(HomeView))]
    [InlineData(nameof(JukeBoxMusicDetailView), "Read", nameof(JukeboxView))]
    public void The_headers_back_button_leaves_the_screen_at_once_whatever_is_open(string screen, string opener, string next)
    {
        foreach (var delay in delays)
        {
            Open(screen);
            Driver.Tap(opener);
            Frames(delay);
            Driver.Tap("Ways/Back");
            Driver.View(next);
            Driver.ExpectNone(screen);
        }
    }

    [Fact]
    public void Leaving_the_feed_from_an_open_post_silences_it_and_sends_its_like_once()
    {
        Open(nameof(SNSView));
        Driver.Tap("Post1/Icon");
        Driver.Tap("Nice");
        Driver.Wait(1);
        Driver.Tap("Voice");
        Driver.Wait(0.5);
        Server.Switches.Set("slow 2 sns/update");
        TakeRequests();
        Driver.Tap("Ways/Back");
        // An impatient player presses the back key during the request.
        Driver.Press(KeyCode.Escape);
        Driver.Wait(1);
        Driver.Press(KeyCode.Escape);
        Driver.View(nameof(HomeView));
        Assert.Single(TakeRequests("/api/"), "sns/update");
        Assert.DoesNotContain(SoundUlvoService.Instance.GetSoundPlayers("Voice"), static player => player.IsPlaying);
        Assert.True(CallServer("sns/collect", new SnsTopStruct()).SnsContentList.ListData[1].IsPressed);
    }

    private static bool IsSeen(string part) => ScreenFinder.Find(part).Count > 0;

    private void Open(string screen)
    {
        Driver.Open(screen);
        Driver.Wait(1);
    }
}
