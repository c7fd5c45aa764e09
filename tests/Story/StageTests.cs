using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane.Tests.Story;

/// <summary>Reads stories forwards, backwards and hastily, and looks at what stands on the stage.</summary>
public sealed class StageTests : PlayedGame
{
    /// <summary>Every command of the stage, and those that come in each other's way.</summary>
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

    /// <summary>The main story; the others are made of the same.</summary>
    public static TheoryData<string> Stories =>
        [.. Directory.EnumerateFiles(Path.Combine(Desktop.ProgramFolders.Content, "Server", "Script"), "35*")
            .Select(static file => Path.GetFileNameWithoutExtension(file)).Order(), ""];

    /// <param name="story">Its id; none for the rehearsal.</param>
    [Theory]
    [MemberData(nameof(Stories))]
    public void A_page_looks_the_same_whichever_way_it_is_reached(string story)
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

        // From every page back, one step or three.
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

        // As fast as fingers can, and back in between.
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
    public void What_was_asked_for_last_is_seen_whatever_arrives_later()
    {
        Play([["ShowCharacter", "a", "1021", "10211"], ["Talk", "a", "A", "One"], ["ShowStill", "1"], ["HideStill"], ["Talk", "a", "A", "Two"]]);
        Assert.True(ReachPage());
        var idol = Player.Manager<ScenarioCharacterManager>()!.GetCharacter("a")!.Character.Instance!;
        // The last one is on the way already, and has been seen before.
        foreach (var mood in (int[])[10212, 10213, 10211, 10212]) idol.StartStep(idol.SetupCharacter(0, mood));
        Driver.Wait(1);
        Assert.Equal(10212, idol.FaceId);
        var parts =
            idol.Object.GetAllBelow<SpriteRenderer>().Select(static part => part.Sprite?.Path ?? "").Where(static path => path.Contains("/Face/")).ToArray();
        Assert.Equal(2, parts.Length);
        Assert.All(parts, static path => Assert.Contains("/10212/", path));

        // A still that is hidden before it is there must not come afterwards.
        Tap();
        Assert.True(ReachPage());
        Assert.DoesNotContain("Still", Look());
    }

    [Fact]
    public void Whoever_has_no_new_face_keeps_the_one_that_she_has_on()
    {
        Play([["ShowCharacter", "a", "1021", "10211"], ["Talk", "a", "A", "One", "9999911"], ["Talk", "a", "A", "Two", "10212"]]);
        Assert.True(ReachPage());
        Assert.Equal(["10211", "10211"], FaceOf("a"));
        Tap();
        Assert.True(ReachPage());
        Assert.Equal(["10212", "10212"], FaceOf("a"));
    }

    [Fact]
    public void Before_she_appears_without_a_face_it_is_asked_for_once_more()
    {
        var face = AssetBundleService.Instance.GetAssetBundleName(StandCharacterHelper.GetStandCharacterEyePath(30211, Blinks.Default));
        AssetBundleService.Instance.Unload(face, unloadAllLoadedObjects: true);
        var file = Game.PackageCache.PathOf(AssetBundleHelper.GetManifest(AssetBundleService.Instance.AssetIndex, face)!.Hash);
        File.Delete(file);
        Server.Switches.Set("status 404 " + face);
        Play([["Talk", "", "You", "Nobody yet"], ["ShowCharacter", "b", "3021", "30211"], ["Talk", "b", "B", "One"]]);
        Assert.True(ReachPage());
        TakeRequests();
        Tap();
        FramesUntil(() => TakeRequests().Any(static path => path.Contains("StandCharacter-Face-3")));
        Server.Switches.Set("normal");
        Assert.True(ReachPage());
        Assert.Equal(["30211", "30211"], FaceOf("b"));
    }

    [Fact]
    public void Who_has_no_pictures_is_heard_all_the_same()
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

    /// <summary>What lies damaged on the device is fetched anew. Pictures that the server itself has damaged are left out; sounds are told.</summary>
    [Theory]
    [InlineData("on the device", true)]
    [InlineData("on the server", false)]
    [InlineData("while it is open", false)]
    public void What_is_damaged_costs_a_story_only_itself(string place, bool isWhole)
    {
        // Windows lets nobody write into an open file.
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
        Assert.Equal((isWhole, true), (isSeen, isHeard));

        void Damage(string fileName, string path, long length)
        {
            if (place == "on the server") Server.Switches.Set("status 404 " + fileName);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // An unloaded package stays open until its memory is collected.
            if (place != "while it is open") File.Delete(path);
            File.WriteAllBytes(path, [.. Enumerable.Repeat((byte)7, (int)(place == "while it is open" ? length / 2 : length))]);
        }
    }

    /// <summary>To which mood eyes and mouth belong.</summary>
    private static string[] FaceOf(string key) => [.. Player.Manager<ScenarioCharacterManager>()!.GetCharacter(
        key)!.Character.Instance!.Object.GetAllBelow<SpriteRenderer>()
        .Select(static part => part.Sprite?.Path ?? "").Where(static path => path.Contains("/Face/")).Select(static path => path.Split('/')[^2])];

    private static string[][] Read(string story)
    {
        using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(Desktop.ProgramFolders.Content, "Server", "Script", story + ".json")));
        return [.. file.RootElement.GetProperty("Commands").EnumerateArray()
            .Select(static line => line.EnumerateArray().Select(static word => word.GetString()!).ToArray())];
    }

    /// <summary>When the last bow has ended.</summary>
    private string Look()
    {
        Driver.Wait(0.5);
        return Describe();
    }

    /// <summary>All that is seen and goes on, but for breath, blinks and what ends by itself.</summary>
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
            if (at.Name != "Parts" && at.Parent?.Name is not ("Parts" or "Thing"))
                place += $"/{at.Name} {at.Transform.Position.X:0.#},{at.Transform.Position.Y:0.#} x{at.Transform.Scale.X:0.##}";
            foreach (var component in at.Components.Where(static component => component.Enabled))
                if (Seen(component) is { } seen) lines.Add($"{place} {seen}");
            foreach (var child in at.Children)
                if (child.Get<Animator>() is null || child.Name is "Background" or "Motion" or "Talk" or "Thing") Visit(child, place);
        }

        static string? Seen(Component component) => component switch
        {
            // Faces blink and speak: the folder is the mood.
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

    /// <summary>Reads on to the next complete page, and until nothing moves any more. False at the end.</summary>
    /// <param name="isHasty">Completes each page with a tap.</param>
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
