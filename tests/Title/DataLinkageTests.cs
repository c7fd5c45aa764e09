/*
 * Plays the linkage view in the game itself, with a camera whose picture the test chooses. The
 * constructor lets a second player, the owner, publish a transfer code before the game logs in,
 * and each test then lets the game read that code, a wrong one or its own. The helpers build on
 * each other: OpenReader includes OpenLink, and ChooseHis includes EnterPassword. The game gets
 * its account only in OpenLink, so server switches for the player must be set before it.
 */
using QIR.CORVANTE;
using Tivane.Tests.Server;

namespace Tivane.Tests.Title;

/// <summary>Tests moving an existing account to this device, from the title on. The test holds QR codes in front of a simulated camera.</summary>
public sealed class DataLinkageTests : PlayedGame
{
    private const string Password = "secret melody";

    private readonly TestCamera camera = new();
    private readonly TestPlayer owner;

    /// <summary>The transfer code for the account of <see cref="owner"/>.</summary>
    private readonly DataLinkageCreateStruct code;

    public DataLinkageTests()
    {
        Loop.Device.Cameras = camera;
        owner = new(() => Server.Url);
        AtEnd(owner.Dispose);
        // The switch applies to the account created next: first the rich one of the owner, then a
        // regular one for the game.
        Server.Switches.Set("player rich");
        code = owner.Begin().Call("linkage/publish", new DataLinkageCreateStruct { Password = Password });
        Server.Switches.Set("player regular");
    }

    private static string LoginFile => LoginHelper.GetSpAuthenticationDataPath(ConfigService.Instance.Environment!.Environment);

    [Fact]
    public void The_camera_keeps_scanning_until_it_finds_a_transfer_code_of_the_game()
    {
        OpenReader();
        // A code needs exactly four parts and the right beginning. These have three parts, five
        // parts, another first word and no parts at all. After each notice the camera must go on
        // scanning.
        foreach (var text in (string[])["Tivane_SP_id", "Tivane_SP_id_token_more", "Other_SP_id_token", "a letter"])
        {
            camera.Hold(text);
            CloseNotice("Embed.Linkage038");
        }
        var seen = ViewService.Instance.GetView<DataLinkageView>()!.Object.GetBelow<QRCodeReader>()!.Object.GetBelow<RawImage>()!;
        Loop.Device.Orientation = DeviceOrientation.LandscapeRight;
        Driver.Wait(0.1);
        // Half a turn may be reported as 180 or -180 degrees.
        Assert.Equal(180, MathF.Abs(seen.Transform.Angles.Z), 3);
        Loop.Device.Orientation = DeviceOrientation.Unknown;
        Driver.Wait(0.1);
        Assert.Equal(0, seen.Transform.Angles.Z, 3);

        // This text has the right form but belongs to no account, so only the server can refuse
        // it. The game itself refuses the password of five characters, and the sixth makes it long
        // enough.
        camera.Hold("Tivane_SP_id_token");
        EnterPassword("12345");
        Driver.Expect("Alert");
        Assert.False(camera.IsOpen);
        Driver.Tap("Password/Lines/Field");
        Driver.Type("6");
        // The second of two quick taps must do nothing.
        Driver.Tap("Buttons/Next");
        Driver.Tap("Buttons/Next");
        CloseNotice("Embed.Linkage038");
        Driver.ExpectNone(nameof(DataLinkageView));
    }

    /// <summary>In the QR code of this text, some letters look like one more of the corner marks by which a reader finds the code.</summary>
    [Fact]
    public void The_game_can_read_the_QR_codes_that_it_generates()
    {
        const string text = "Tivane_SP_13537a83cae2ce70b21e04e57c29273d_fa66712c79b49429eb65c8cbcab355a3";
        // Writes and reads without the camera, so a failure here lies in the helper and not in the
        // scanning.
        Assert.Equal(text, QRCodeHelper.Read(new(512, 512, QRCodeHelper.Write(text, 512, 512))));
    }

    [Fact]
    public void If_the_new_login_cannot_be_saved_the_old_account_stays_and_the_transfer_code_is_still_valid()
    {
        OpenReader();
        // OpenReader has already logged the player in, so the file exists and holds the old login.
        var login = File.ReadAllBytes(LoginFile);
        // The new login can't be saved, because a folder has the name of the file that would be written.
        var obstacle = Directory.CreateDirectory(LoginFile + ".new");
        ChooseHis();
        CloseNotice("Embed.Linkage038");
        Driver.ExpectNone(nameof(DataLinkageView));
        Assert.Equal(login, File.ReadAllBytes(LoginFile));
        obstacle.Delete();

        // The second attempt uses the same code. It can succeed only if the failed one left the
        // code valid on the server.
        OpenReader();
        ChooseHis();
        Driver.View(nameof(CommonConfirmView));
        // Even the back key on the final notice leads to the restart, as the old account is no
        // longer the right one.
        Restart(() => Driver.Press(KeyCode.Escape));
        GoToTitle();
        Driver.Tap("TitleView/Touch");
        Until(static () => LoginService.Instance.IsLogined);
        // The restarted game logs in with the saved file, so the matching number proves that the
        // right login was written.
        Assert.Equal(owner.UserId, UserService.Instance.UserId);
    }

    [Fact]
    public void After_generating_a_code_the_player_can_go_back_and_reading_this_own_code_is_refused()
    {
        OpenLink();
        // The delay makes the time before the answer long enough to look at the view after one
        // second.
        Server.Switches.Set("slow 2 linkage/publish");
        Driver.Tap("Generate");
        EnterPassword(Password);
        Driver.Wait(1);
        // The step with the password remains visible until the server has sent the transfer code.
        Assert.Equal(new VisibleSteps(Password: true, Code: false), IsSeen());
        Until(static () => UserService.Instance.StructCache.Get<DataLinkageCreateStruct>() is not null);
        Driver.Wait(0.1);
        Assert.Equal(new VisibleSteps(Password: false, Code: true), IsSeen());
        // The back key goes back one step at a time, from the code to the password and from there
        // to the choice between generating and reading.
        Driver.Press(KeyCode.Escape);
        Driver.Expect("Password/Lines/Field");
        Driver.Press(KeyCode.Escape);
        Driver.Expect("Read");
        Driver.Tap("Read");
        camera.Hold(UserService.Instance.StructCache.Get<DataLinkageCreateStruct>()!);
        EnterPassword(Password);
        // The own code has its own notice, different from the one for invalid codes.
        CloseNotice("Embed.Linkage045");
        Driver.ExpectNone(nameof(DataLinkageView));
        Assert.True(IsOpen<TitleView>());

        // Tells the steps apart by one text of each. Only active texts count, because the view
        // also contains those of hidden steps.
        static VisibleSteps IsSeen()
        {
            var link = ViewService.Instance.GetView<DataLinkageView>()!.Object;
            var texts = link.GetAllBelow<StandardText>().Where(static text => text.Object.IsActive).Select(static text => text.Text).ToList();
            return new(texts.Contains(LanguageService.Instance.Text("Embed.Linkage010")), texts.Contains(LanguageService.Instance.Text("Embed.Linkage015")));
        }
    }

    [Fact]
    public void A_player_without_a_name_can_take_over_an_account_without_a_warning_or_go_back()
    {
        Server.Switches.Set("player nameless");
        OpenReader();
        camera.Hold(code);
        EnterPassword(Password);
        // Without a name there is no account worth keeping, so the game skips the choice between
        // two accounts. Going back still shows the row of the other account, but none for the
        // current one.
        Driver.Expect("Buttons/Link");
        Driver.Expect("\"Goldfinch\"");
        Driver.ExpectNone("Lines/Warning");
        Driver.Tap("Buttons/Back");
        Driver.Expect("Row/Source");
        Driver.ExpectNone("Row/Current");
        Driver.ExpectNone("Buttons/Link");
        Driver.Tap("Buttons/Back");
        Driver.Expect("Password/Lines/Field");
    }

    /// <summary>
    /// The terms appear only before the first login. A second call in the same test finds the
    /// player logged in and skips them.
    /// </summary>
    private void OpenLink()
    {
        if (!IsOpen<TitleView>()) GoToTitle();
        Driver.Tap("TitleView/Fit/Link");
        if (!LoginService.Instance.IsLogined)
        {
            Driver.View(nameof(TitleTosView));
            Driver.Tap("Accept");
            Driver.Tap("Agree");
        }
        Driver.Expect("Generate");
    }

    private void OpenReader()
    {
        OpenLink();
        Driver.Tap("Read");
        Driver.Expect("Library");
    }

    /// <summary>
    /// Returns right after the tap, so callers must wait for the result themselves.
    /// </summary>
    private void EnterPassword(string password)
    {
        Driver.Expect("Password/Lines/Field");
        Driver.Tap("Password/Lines/Field");
        Driver.Type(password);
        Driver.Tap("Buttons/Next");
    }

    /// <summary>
    /// Ends with the tap on the link button, because callers expect different outcomes: a notice
    /// about a failure or the final confirmation.
    /// </summary>
    private void ChooseHis()
    {
        camera.Hold(code);
        EnterPassword(Password);
        Driver.Expect("Row/Source");
        Driver.Tap("Row/Source");
        Driver.Expect("Buttons/Link");
        Driver.Tap("Buttons/Link");
    }

    private void CloseNotice(string textId)
    {
        Driver.View(nameof(CommonConfirmView));
        Assert.Equal(LanguageService.Instance.Text(textId),
            ViewService.Instance.GetView<CommonConfirmView>()!.Object.GetAllBelow<StandardText>().Single(static text => text.Name == "Body").Text);
        // The picture must go before the notice closes. Otherwise the camera would find the same
        // code again at once and open the next notice.
        camera.Picture = null;
        Driver.Press(KeyCode.Escape);
        Driver.ExpectNone(nameof(CommonConfirmView));
    }

    /// <summary>
    /// As a record it is compared by value, so one assertion checks both steps and shows both if it
    /// fails.
    /// </summary>
    private sealed record VisibleSteps(bool Password, bool Code);

    /// <summary>
    /// Serves as the list of cameras and as the only camera in it. The requested size is ignored,
    /// and a picture of null means that nothing new can be seen.
    /// </summary>
    private sealed class TestCamera : ICameras, ICamera
    {
        public bool IsOpen { get; private set; }

        public DevicePicture? Picture { get; set; }

        public void Hold(string text) => Picture = new(300, 300, QRCodeHelper.Write(text, 300, 300));

        /// <summary>
        /// Four parts joined by underscores are the form that the game accepts.
        /// </summary>
        public void Hold(DataLinkageCreateStruct code) => Hold($"Tivane_SP_{code.LinkageId}_{code.Token}");

        public ICamera Open(int width, int height, int framesPerSecond)
        {
            // The game must close the camera before it opens it again, otherwise the test fails
            // here.
            Assert.False(IsOpen);
            IsOpen = true;
            return this;
        }

        public DevicePicture? Take(DevicePicture? old) => Picture;

        public void Dispose() => IsOpen = false;
    }
}
