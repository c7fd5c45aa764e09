using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane.Tests.Story;

/// <summary>Tests that each page of a story shows the same stage, whether the player reads on, steps back or taps quickly.</summary>
public sealed class StageTests : PlayedGame
{
    /// <summary>A script with all commands for the stage, also in combinations that could affect each other.</summary>
    private static readonly string[] Rehearsal =
    [
        "Background|1", "PlaySe|waves|660000223|True", "ShowCharacter|a|1021|10211|400|-300", "ShowCharacter|b|3021|30211|400|300|0|Option/3021/blush",
        "Talk|a|A|One|10212||1|Jump",
        "ZoomCharacter|a|150||800|linear|True", "MoveCharacter|a|-100||2000", "MoveCharacter|a||40|300",
        "Talk|b|B|Two|30216||5|ZoomIn|InputWait||Option/3021/tears",
        "HideCharacter|b|400", "ShowCharacter|b|3012|30123||200", "ShowImage|map|Tivane/Story/Thing/map.png|300|20|30", "MoveImage|map|120||500",
        "ZoomImage|map|80", "Effect|Rain", "Talk|b|B|Three",
        "Effect|Memory|True|True||PostEffect", "AnimationCharacter|a|Droop", "HideImage|map|300", "ShowImage|map|Tivane/Story/Thing/key.png||0|0|False",
        "AnimationImage|map|Float", "StopSe", "Talk||C|Four",
        "ShowStill|1|120", "Background|0|150||1500", "Background|8|100|100|700", "Effect|Rain|False", "Effect|Evening|True|True||PostEffect", "Talk||C|Five",
        "HideStill", "HideCharacter||300", "ShowCharacter|a|1022|10227|300", "HideImage", "AnimationBackground|Shake", "Effect|Snow|True|False",
        "Talk|a|A|Six|||0|None",
        "ShowCharacter|c|5011|50111|500|-200", "HideCharacter|a", "Effect|Any|False|True||PostEffect", "PlaySe|rain|660000221|True", "Talk|c|C|Seven",
    ];

    public StageTests() => GoHome();

    private static ScenarioPlayer Player => ScenarioPlayer.Instance;

    private static string Command =>
        Player.ScenarioPlayIndex > 0 ? Player.ScenarioPlayStruct!.CommandList.ListData[Player.ScenarioPlayIndex - 1].CommandName : "";

    /// <summary>Ids of all main stories, and "" for <see cref="Rehearsal"/>. All other stories use the same commands.</summary>
    public static TheoryData<string> Stories =>
        [.. Directory.EnumerateFiles(Path.Combine(Desktop.ProgramFolders.Content, "Server", "Script"), "35*")
            .Select(static file => Path.GetFileNameWithoutExtension(file)).Order(), ""];

    /// <param name="story">Id of the story, or "" for <see cref="Rehearsal"/>.</param>
    [Theory]
    [MemberData(nameof(Stories))]
    public void A_storys_page_looks_the_same_after_reading_on_stepping_back_and_quick_taps(string story)
    {
        var script = story.Length == 0 ? [.. Rehearsal.Select(static line => line.Split('|'))] : Read(story);
        Play(script);
        var stage = new SortedDictionary<int, string>();
        while (ReachPage())
        {
            stage[Player.ScenarioPlayIndex] = Look();
            Tap();
        }
        var (last, calm) = stage.Last();
        Assert.True(stage.Count > 0);
        Close();

        // Steps back from every page, by one page or by three, and reads on to the same page again.
        Play(script);
        var left = new HashSet<int>();
        while (ReachPage(isHasty: true))
        {
            Expect(stage);
            if (left.Add(Player.ScenarioPlayIndex))
            {
                for (var steps = left.Count % 2 * 2; steps >= 0; steps--)
                {
                    Player.BackPrevious();
                    Frames(2);
                }
                Assert.True(ReachPage(isHasty: true));
                Expect(stage);
            }
            Tap();
        }
        Close();

        // Taps through the story as fast as possible, with some steps back. Then the last page must look as before.
        Play(script);
        var chance = new Random(7);
        for (var taps = 0; Player.ScenarioPlayIndex != last && taps < 4000; taps++)
        {
            if (Command == "Talk" && chance.Next(9) == 0) Player.BackPrevious();
            else if (Player.ScenarioPlayIndex != last) Player.OnClick();
            Frames(1 + chance.Next(3));
        }
        Assert.True(ReachPage());
        Assert.Equal(calm, Look());
    }

    [Fact]
    public void A_story_shows_the_face_and_picture_requested_last_even_if_older_ones_arrive_later()
    {
        Play([["ShowCharacter", "a", "1021", "10211"], ["Talk", "a", "A", "One"], ["ShowStill", "1"], ["HideStill"], ["Talk", "a", "A", "Two"]]);
        Assert.True(ReachPage());
        var idol = Player.Manager<ScenarioCharacterManager>()!.GetCharacter("a")!.Character.Instance!;
        // The last request is for the same face as the first one, which is still being loaded.
        foreach (var mood in (int[])[10212, 10213, 10211, 10212]) idol.StartStep(idol.SetupCharacter(0, mood));
        Driver.Wait(1);
        Assert.Equal(10212, idol.FaceId);
        var parts =
            idol.Object.GetAllBelow<SpriteRenderer>().Select(static part => part.Sprite?.Path ?? "").Where(static path => path.Contains("/Face/")).ToArray();
        Assert.Equal(2, parts.Length);
        Assert.All(parts, static path => Assert.Contains("/10212/", path));

        // A still picture that is hidden before it has loaded must not appear afterwards.
        Tap();
        Assert.True(ReachPage());
        Assert.DoesNotContain("Still", Look());
    }

    [Fact]
    public void An_idol_whose_new_face_is_missing_keeps_her_old_one()
    {
        Play([["ShowCharacter", "a", "1021", "10211"], ["Talk", "a", "A", "One", "9999911"], ["Talk", "a", "A", "Two", "10212"]]);
        Assert.True(ReachPage());
        Assert.Equal(["10211", "10211"], FaceOf("a"));
        Tap();
        Assert.True(ReachPage());
        Assert.Equal(["10212", "10212"], FaceOf("a"));
    }

    [Fact]
    public void An_idols_missing_face_is_requested_again_before_she_appears()
    {
        var face = AssetBundleService.Instance.GetAssetBundleName(StandCharacterHelper.GetStandCharacterEyePath(30211, Blinks.Default));
        AssetBundleService.Instance.Unload(face, unloadAllLoadedObjects: true);
        var file = Game.PackageCache.PathOf(AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, face)!.Hash);
        File.Delete(file);
        Server.Switches.Set("status 404 " + face);
        Play([["Talk", "", "You", "Nobody yet"], ["ShowCharacter", "b", "3021", "30211"], ["Talk", "b", "B", "One"]]);
        Assert.True(ReachPage());
        Assert.Contains(TakeRequests(), static path => path.Contains("StandCharacter-Face-3"));
        Server.Switches.Set("normal");
        Tap();
        Assert.True(ReachPage());
        Assert.Equal(["30211", "30211"], FaceOf("b"));
    }

    [Fact]
    public void An_idol_without_any_pictures_still_speaks_in_a_story()
    {
        Play([.. ((string[])["ShowCharacter|x|999991|9999911|300", "Talk|x|Nobody|I am here||720030031|1", "Background|999",
            "ShowImage|y|Tivane/Nowhere.png|200", "MoveImage|y|100", "Talk|x|Nobody|Still here|999992"]).Select(static line => line.Split('|'))]);
        Assert.True(ReachPage());
        Driver.Expect("\"I am here\"");
        Assert.Single(SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)), static player => player.IsPlaying);
        Tap();
        Assert.True(ReachPage());
        Driver.Expect("\"Still here\"");
        Tap();
        Driver.Expect("TheEnd");
    }

    /// <summary>
    /// Files that are damaged on the device are downloaded again. If that fails, the story goes on without the pictures. Sound files are damaged only
    /// in the case "on the device".
    /// </summary>
    [Theory]
    [InlineData("on the device", true)]
    [InlineData("on the server", false)]
    [InlineData("while it is open", false)]
    public void A_story_downloads_damaged_files_again_or_goes_on_without_their_pictures(string place, bool isWhole)
    {
        // On Windows, a file can't be overwritten while it is open.
        if (place == "while it is open" && OperatingSystem.IsWindows()) return;
        string[][] script = [.. Read("350010101").Take(40)];
        var (packages, packs) = (new List<string>(), new List<string>());
        ScenarioHelper.GetUseScenarioAssetNames(Script(script), packages, packs);
        if (place != "while it is open")
        {
            foreach (var name in packages) AssetBundleService.Instance.Unload(name, unloadAllLoadedObjects: true);
            foreach (var name in packs) BindoraService.Instance.UnbindVerdo(name);
        }
        packs.Remove(BindoraService.Instance.GetVerdoName("Se/Se.acb"));
        Assert.True(packages.Count > 0 && packs.Count > 0, string.Join(' ', packages) + " and " + string.Join(' ', packs));
        foreach (var manifest in packages.Select(static name => AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, name)!))
            Damage(manifest.FileName, Game.PackageCache.PathOf(manifest.Hash), manifest.FileSize);
        if (isWhole)
            foreach (var manifest in packs.Select(static name => BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name)!))
                Damage(manifest.FileName, BindoraHelper.GetVerdoInstallPath(manifest.FileName)!, manifest.FileSize);

        Play(script);
        var (isSeen, isHeard) = (false, false);
        while (ReachPage(isHasty: true))
        {
            isSeen |= Look().Contains("StandCharacter");
            isHeard |= SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)).Exists(static voice => voice.IsPlaying);
            Assert.False(ErrorService.Instance.IsShow, Engine.Driver.Dump());
            Tap();
        }
        Assert.Equal(new { isSeen = isWhole, isHeard = true }, new { isSeen, isHeard });

        void Damage(string fileName, string path, long length)
        {
            if (place == "on the server") Server.Switches.Set("status 404 " + fileName);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // The file of an unloaded package stays open until the next garbage collection. Deleting it first makes sure that a new file is written.
            if (place != "while it is open") File.Delete(path);
            File.WriteAllBytes(path, [.. Enumerable.Repeat((byte)7, (int)(place == "while it is open" ? length / 2 : length))]);
        }
    }

    /// <summary>Returns the ids of the faces from which an idol's visible eyes and mouth are taken.</summary>
    private static string[] FaceOf(string key) => [.. Player.Manager<ScenarioCharacterManager>()!.GetCharacter(
        key)!.Character.Instance!.Object.GetAllBelow<SpriteRenderer>()
        .Select(static part => part.Sprite?.Path ?? "").Where(static path => path.Contains("/Face/")).Select(static path => path.Split('/')[^2])];

    private static string[][] Read(string story)
    {
        using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(Desktop.ProgramFolders.Content, "Server", "Script", story + ".json")));
        return [.. file.RootElement.GetProperty("Commands").EnumerateArray()
            .Select(static line => line.EnumerateArray().Select(static word => word.GetString()!).ToArray())];
    }

    /// <summary>Waits until the last movement of the idols has ended, and describes the stage.</summary>
    private string Look()
    {
        Driver.Wait(0.5);
        return Describe();
    }

    /// <summary>
    /// Lists all visible pictures with their positions, and all sounds that are repeated. Breathing, blinking and effects that end by themselves are
    /// left out, and so is the speakers' step forward, which a step back doesn't always restore.
    /// </summary>
    private static string Describe()
    {
        var lines = new List<string>();
        Visit(Player.Object.Find("Stage")!, "");
        Visit(Player.Object.Find("Look")!, "");
        lines.AddRange(SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Se))
            .Where(static player => player is { IsPlaying: true, Loop: true }).Select(static player => "heard " + player.CueName));
        lines.Sort(StringComparer.Ordinal);
        return string.Join('\n', lines);

        void Visit(SceneObject at, string above)
        {
            if (!at.IsActive || at.IsDestroyed) return;
            var place = above;
            if (at.Name is not ("Parts" or "Talk") && at.Parent?.Name is not ("Parts" or "Thing"))
                place += $"/{at.Name} {at.Transform.Position.X:0.#},{at.Transform.Position.Y:0.#} x{at.Transform.Scale.X:0.##}";
            foreach (var component in at.Components.Where(static component => component.Enabled))
                if (Seen(component) is { } seen) lines.Add($"{place} {seen}");
            foreach (var child in at.Children)
                if (child.Get<Animator>() is null || child.Name is "Background" or "Motion" or "Talk" or "Thing") Visit(child, place);
        }

        static string? Seen(Component component) => component switch
        {
            // While an idol blinks and speaks, the sprites of her face change, but they all come from the folder of one face.
            SpriteRenderer { Sprite.Path: { } path } => path.Contains("/Face/") ? Path.GetDirectoryName(path) : path,
            Image { Sprite.Path: { } path } image => $"{path} {image.Color.A:0.#}",
            RawImage { Material.Path: { } look } => look,
            ParticleSystem => "flies",
            _ => null,
        };
    }

    private static ScenarioPlayStruct Script(string[][] lines) =>
        new() { CommandList = new() { ListData = [.. lines.Select(
            static words => new ScenarioPlayCommandStruct { CommandName = words[0], Parameters = [.. words[1..]] })] } };

    private void Play(string[][] script)
    {
        ViewService.Instance.AddView(new ScenarioView.Context { ScenarioPlayStruct = Script(script) });
        Driver.View(nameof(ScenarioView));
    }

    private void Close()
    {
        Driver.Expect("TheEnd");
        Driver.Wait(0.5);
        Player.OnClick();
        Driver.ExpectNone(nameof(ScenarioView));
    }

    private void Expect(SortedDictionary<int, string> stage) => Assert.Equal(stage[Player.ScenarioPlayIndex], Look());

    /// <summary>Reads on until the next page is complete and nothing moves any more. Returns false at the end of the story.</summary>
    /// <param name="isHasty">Whether to complete each page with a tap, instead of waiting until its text has appeared.</param>
    private bool ReachPage(bool isHasty = false)
    {
        for (var frames = 0; frames < 3600; frames++)
        {
            if (Player.Object.Find("TheEnd")!.Active) return false;
            if (Command is "Talk" or "Click" && !Player.ScenarioMessageWindow.IsShowingMessage() && !Player.ScenarioClickedSkipManager.IsTween)
            {
                Driver.Wait(0.7);
                return true;
            }
            if (Command == "Chapter" || isHasty && Command == "Talk" && Player.ScenarioMessageWindow.IsShowingMessage()) Player.OnClick();
            Frames(1);
        }
        throw new TimeoutException($"The story stays at {Player.ScenarioPlayIndex}, {Command}.");
    }

    private void Tap()
    {
        Player.OnClick();
        Frames(3);
    }
}
