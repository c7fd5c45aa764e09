using System.Globalization;

namespace Tivane.ContentBuilder;

/// <summary>
/// Converts stage directions to the commands that the game executes. It keeps track of who and what is on the stage, so that a story only has to say
/// what changes. It also separates commands that would disturb each other, such as an exit during another idol's entrance.
/// </summary>
internal sealed class StoryStage
{
    private const int FadeMilliseconds = 300;

    /// <summary>Distance from the middle of the stage at which an idol is no longer visible.</summary>
    private const int Outside = 900;

    /// <summary>Smallest allowed distance between two idols. If they were closer, one would hide the other.</summary>
    private const int MinimumDistance = 200;

    /// <summary>Distance that an idol moves in from the side while she fades in.</summary>
    private const int Step = 70;

    /// <summary>Percentage by which an idol is enlarged when she comes closer.</summary>
    private const int Closer = 25;

    private const string SceneChange = "SceneChange";

    private const string UsualPose = "1", OtherPose = "2";

    /// <summary>
    /// The moods worried, sad and sulking, by their numbers in <c>stage.names</c>. Idols whose usual pose is a greeting take their other pose in
    /// these moods.
    /// </summary>
    private static readonly HashSet<string> lowMoods = ["3", "6", "7"];

    /// <summary>The places where idols can stand, by their distances from the middle of the stage.</summary>
    private static readonly Dictionary<string, int> Spots = new()
    {
        ["far left"] = -480, ["left"] = -240, ["near left"] = -160, ["middle"] = 0, ["near right"] = 160, ["right"] = 240, ["far right"] = 480,
    };

    /// <summary>Milliseconds that an idol takes to come in or to leave.</summary>
    private static readonly Dictionary<string, int> Gaits = new() { ["walking"] = 900, ["running"] = 400 };

    private readonly Dictionary<Performer, Figure> figures = [];
    private readonly HashSet<string> images = [];

    /// <summary>The idols who have moved aside for an object, with their positions before that.</summary>
    private readonly Dictionary<Performer, int> aside = [];
    private readonly HashSet<string> particles = [];

    /// <summary>
    /// The commands that set the sizes of idols at the current place. They are changed when the place ends, because only then is it known how many
    /// idols had to fit on the stage.
    /// </summary>
    private readonly List<(string[] Command, Performer Idol)> sizes = [];

    /// <summary>
    /// The smallest distance between two idols at the current place, and the largest distance of an idol from the middle of the stage.
    /// </summary>
    private int smallestDistance = int.MaxValue, width;

    /// <summary>
    /// The curtain that covers the stage until the player has to see or read something again, or null. While it is closed, changes on the stage need
    /// no animation.
    /// </summary>
    private string? cover;

    /// <summary>Whether the story's title has been shown. Before that, the stage is black.</summary>
    private bool isOpened;
    private bool isWindowShown;
    private bool isStillShown;
    private bool isSomebodyAppearing;
    private bool hasLook;

    /// <summary>Position and appearance of an idol on the stage.</summary>
    private sealed record Figure(int X)
    {
        public string Dress { get; init; } = "";
        public string Pose { get; init; } = "";
        public string Mood { get; init; } = "";
        public string Overlay { get; init; } = "";
    }

    public List<string[]> Commands { get; } = [];

    public IEnumerable<Performer> Present => figures.Keys;

    public void Add(params string[] command) => Commands.Add(command);

    /// <summary>Opens the curtain if one covers the stage. Called before every command that the player has to see or read.</summary>
    public void Open()
    {
        if (!isOpened)
        {
            isOpened = true;
            if (cover is null) Add("Fade", "True", "Black", "0");
            // Shows the title of the story.
            Add("Chapter");
            Add("Fade", "False", "Black", "600");
        }
        else if (cover is not null)
        {
            Add("Wait", "300", "False");
            Add("Fade", "False", cover, "600");
        }
        cover = null;
    }

    /// <summary>
    /// Changes the place. Usually a curtain closes and all characters leave; with "at once" there is no curtain and they stay, as when a light is
    /// switched on.
    /// </summary>
    public void Place(Directions directions)
    {
        var picture = directions.Need("place");
        var isCut = directions.Has("at once");
        var color = directions.TakeOne(["through black", "through white"]);
        directions.End();
        if (isCut)
        {
            Open();
            Add("Background", picture);
            return;
        }
        EnlargeFigures();
        if (!isOpened) Cover("Black", 0);
        else Cover(color switch { null => SceneChange, "through black" => "Black", _ => "White" }, 600);
        if (figures.Count > 0) Add("HideCharacter");
        if (images.Count > 0) Add("HideImage");
        if (isStillShown) Add("HideStill");
        EndWeather();
        EndLook();
        figures.Clear();
        images.Clear();
        aside.Clear();
        isStillShown = isSomebodyAppearing = false;
        Add("Background", picture, "100", "100", "0", "linear", "50", "50", "50");
    }

    public void Enter(Directions directions)
    {
        var idol = One(directions);
        if (figures.ContainsKey(idol)) throw new StoryMistake($"{idol.Name} is here already. Let her 'move', or change her 'mood'.");
        var spot = directions.TakeOne(Spots.Keys);
        var x = spot is null ? 0 : Spots[spot];
        if (figures.FirstOrDefault(other => Math.Abs(other.Value.X - x) < MinimumDistance) is { Key: { } taken })
            throw new StoryMistake($"{taken.Name} stands there. Say where {idol.Name} stands: {string.Join(", ", Spots.Keys)}.");
        var figure = Dress(directions, idol, new(x));
        var gait = directions.TakeOne(Gaits.Keys);
        directions.End();
        figures[idol] = figure;

        var side = x == 0 ? Math.Sign(-figures.Values.Sum(static other => other.X)) : Math.Sign(x);
        if (side == 0) side = -1;
        if (cover is not null || !isOpened) Show(x, 0);
        else if (gait is null)
        {
            Show(x + side * Step, FadeMilliseconds);
            Move(idol, x, FadeMilliseconds + 100, "easeOutQuad");
            isSomebodyAppearing = true;
        }
        else
        {
            Show(side * Outside, 0);
            Move(idol, x, Gaits[gait], "easeOutQuad");
        }

        void Show(int from, int time)
        {
            Add("ShowCharacter", idol.Name, Body(idol, figure), Face(idol, figure), Number(time), Number(from), "0", figure.Overlay);
            Size(idol, 100, "0", "linear", "False");
        }
    }

    public void Leave(Directions directions)
    {
        var all = directions.Has("all");
        var idols = all ? [.. figures.Keys] : directions.TakeIdols();
        if (idols.Count == 0) throw new StoryMistake("Say who leaves: the name of an idol, or 'all'.");
        var gait = directions.TakeOne(Gaits.Keys);
        var isUnseen = cover is not null || directions.Has("at once");
        directions.End();
        foreach (var idol in idols) Here(idol);
        if (!isUnseen) WaitForEntrance();
        var time = isUnseen ? 0 : gait is null ? FadeMilliseconds : Gaits[gait];
        foreach (var idol in idols)
        {
            if (gait is not null && !isUnseen) Move(idol, (figures[idol].X < 0 ? -1 : 1) * Outside, time, "easeInQuad");
            if (!all) Add("HideCharacter", idol.Name, Number(time));
            figures.Remove(idol);
        }
        if (all) Add("HideCharacter", "", Number(time));
    }

    /// <summary>Moves idols or an object, or shows them larger or smaller.</summary>
    public void Change(Directions directions)
    {
        var idols = directions.TakeIdols();
        var image = idols.Count == 0 ? Image(directions) : null;
        var time = Number(directions.TakeOne(["slowly", "quickly", "at once"]) switch { "slowly" => 1500, "quickly" => 250, "at once" => 0, _ => 600 });
        if (directions.TakeOne(["closer", "back"]) is { } depth)
        {
            foreach (var idol in idols.Select(Here)) Size(idol, depth == "closer" ? 100 + Closer : 100, time, "easeInOutQuad", "True");
            if (image is not null) Add("ZoomImage", image, depth == "closer" ? "150" : "100", depth == "closer" ? "150" : "100", time, "easeInOutQuad");
        }
        else if (directions.TakeOne(["down", "up"]) is { } height)
        {
            var y = height == "down" ? "-150" : "0";
            foreach (var idol in idols.Select(Here)) Add("MoveCharacter", idol.Name, Number(figures[idol].X), y, time, "easeInOutQuad");
            if (image is not null) Add("MoveImage", image, "0", y, time, "easeInOutQuad");
        }
        else
        {
            var spot = directions.TakeOne(Spots.Keys)
                ?? throw StoryMistake.Unknown("way to move", directions.Next() ?? "", [.. Spots.Keys, "closer", "back", "down", "up"]);
            foreach (var idol in idols.Select(Here))
            {
                Move(idol, Spots[spot], int.Parse(time, CultureInfo.InvariantCulture), "easeInOutQuad");
                figures[idol] = figures[idol] with { X = Spots[spot] };
            }
            if (image is not null) Add("MoveImage", image, Number(Spots[spot]), "0", time, "easeInOutQuad");
        }
        directions.End();
    }

    /// <summary>Changes an idol's face, pose or dress without a spoken line.</summary>
    public void Mood(Directions directions)
    {
        var idol = Here(One(directions));
        var figure = figures[idol] = Dress(directions, idol, figures[idol] with { Overlay = "" });
        directions.End();
        Dress(idol, figure);
    }

    public void Act(Directions directions)
    {
        var idols = directions.TakeIdols();
        var image = idols.Count == 0 ? Image(directions) : null;
        var motion = directions.Need("motion");
        directions.End();
        foreach (var idol in idols.Select(Here)) Add("AnimationCharacter", idol.Name, motion);
        if (image is not null) Add("AnimationImage", image, motion);
    }

    /// <summary>Shows an object on the stage until it is hidden again. Idols near the middle move aside for it.</summary>
    public void Show(string name, string picture, Directions directions)
    {
        if (!images.Add(name)) throw new StoryMistake($"The {name} is shown already. Let it 'move', or 'hide' it first.");
        var spot = directions.TakeOne(Spots.Keys);
        var isBehind = directions.Has("behind");
        directions.End();
        Open();
        if (spot is null && !isBehind)
            foreach (var (idol, figure) in figures.Where(static figure => Math.Abs(figure.Value.X) == Spots["near right"]).ToArray())
            {
                aside[idol] = figure.X;
                GoTo(idol, Math.Sign(figure.X) * Spots["right"]);
            }
        Add("ShowImage", name, picture, Number(FadeMilliseconds), Number(spot is null ? 0 : Spots[spot]), "60", isBehind ? "False" : "True");
    }

    public void Hide(Directions directions)
    {
        var image = Image(directions);
        directions.End();
        images.Remove(image);
        Add("HideImage", image, Number(FadeMilliseconds));
        foreach (var (idol, x) in aside)
            if (figures.TryGetValue(idol, out var figure) && figure.X == Math.Sign(x) * Spots["right"]) GoTo(idol, x);
        aside.Clear();
    }

    /// <summary>Shows or hides a still, a picture that covers the whole stage. This happens behind a white curtain.</summary>
    public void Still(Directions directions)
    {
        var ends = directions.Has("ends");
        if (ends && !isStillShown) throw new StoryMistake("No still is shown.");
        var picture = ends ? null : directions.Need("still");
        directions.End();
        if (cover is null) Cover("White", 500);
        isStillShown = !ends;
        if (picture is null) Add("HideStill");
        else Add("ShowStill", picture, "100", "100", "0", "linear", "50", "50", "50");
        if (picture is not null) Pause(1.2);
    }

    /// <summary>Zooms in on a part of the background, or of the still that covers it; or shakes the background.</summary>
    public void Camera(Directions directions)
    {
        if (directions.Has("shakes"))
        {
            directions.End();
            Open();
            Add("AnimationBackground", "Shake");
            return;
        }
        var size = directions.TakeOne(["closer", "wide"]) switch
        {
            "closer" => 135,
            "wide" => 100,
            _ => throw new StoryMistake("Write 'camera closer', 'camera wide' or 'camera shakes'."),
        };
        var side = directions.TakeOne(["left", "right"]);
        var height = directions.TakeOne(["top", "bottom"]);
        var time = directions.TakeOne(["slowly", "at once"]) switch { "slowly" => 4000, "at once" => 0, _ => 800 };
        directions.End();
        // The centre of the zoom stays at least this far (in percent) from the edge of the picture, so that nothing beyond the edge becomes visible.
        var edge = 5000 / size + 1;
        var pivot = size == 100 || side is null ? 50 : side == "left" ? edge : 100 - edge;
        if (cover is null && time > 0) Open();
        Add(isStillShown ? "ShowStill" : "Background", "0", Number(size), Number(size), Number(time), "easeInOutQuad", Number(pivot), "50",
            height switch { "top" => "0", "bottom" => "100", _ => "50" });
    }

    public void Weather(Directions directions)
    {
        if (directions.Has("ends"))
        {
            if (particles.Count == 0) throw new StoryMistake("There is no weather to end.");
            EndWeather();
            return;
        }
        var name = directions.Need("weather");
        var isBehind = directions.Has("behind");
        directions.End();
        if (!particles.Add(name)) throw new StoryMistake("This weather is shown already; write 'weather ends' first, or leave out this line.");
        Add("Effect", name, "True", isBehind ? "False" : "True");
    }

    /// <summary>Gives the whole picture another look, such as the colours of a memory, or removes it.</summary>
    public void Look(Directions directions)
    {
        if (directions.Has("ends"))
        {
            if (!hasLook) throw new StoryMistake("There is no look to end.");
            EndLook();
            return;
        }
        Add("Effect", directions.Need("look"), "True", "True", "", "PostEffect");
        directions.End();
        hasLook = true;
    }

    /// <summary>Waits for some seconds, with the text window hidden.</summary>
    public void Pause(double seconds)
    {
        Open();
        if (isWindowShown) Add("DisplayWindow", "False");
        isWindowShown = false;
        Add("Wait", Number((int)(seconds * 1000)));
        Measure();
        isSomebodyAppearing = false;
    }

    /// <summary>
    /// Changes a speaker's appearance for her spoken line. Returns the values for the command Talk: face ("0" keeps the present one), overlay,
    /// balloon and motion.
    /// </summary>
    public (string Face, string Overlay, string Balloon, string Motion) Speak(Performer idol, Directions directions)
    {
        var mood = directions.Take("mood");
        var overlay = directions.Take("overlay");
        var balloon = directions.Take("balloon");
        var motion = directions.Take("motion");
        var pose = directions.Take("pose", idol.Name);
        directions.End();
        var isHere = figures.TryGetValue(idol, out var figure);
        if (!isHere && (mood ?? overlay ?? balloon ?? motion ?? pose) is not null)
            throw new StoryMistake($"{idol.Name} is not on the stage: let her 'enter' first, or leave out how she looks.");
        if (figure is null) return ("0", "", balloon ?? "0", motion ?? "ZoomIn");
        var next = figure with { Pose = pose ?? figure.Pose, Mood = mood ?? figure.Mood };
        var isMoving = Body(idol, next) != Body(idol, figure);
        if (mood is not null || overlay is not null || isMoving) next = next with { Overlay = OverlayOf(idol, next, overlay) };
        figure = figures[idol] = next;
        // Each face fits only the pose for which it was drawn. So for a new pose, the whole picture of the idol is replaced.
        if (isMoving) Dress(idol, figure);
        if (mood is null && overlay is null) return ("0", figure.Overlay, balloon ?? "0", motion ?? "ZoomIn");
        return (Face(idol, figure), figure.Overlay, balloon ?? "0", motion ?? "ZoomIn");
    }

    /// <summary>
    /// Called when a place ends: if only a few idols were there, with space between them, they are shown larger from their entrance on. Their sizes
    /// can't be chosen earlier, because more idols may still enter.
    /// </summary>
    public void EnlargeFigures()
    {
        // The largest size in percent at which the idols neither hide each other nor reach over the edge of the stage.
        var near = Math.Min(width < Spots["far right"] ? 125 : 110, smallestDistance / 4);
        foreach (var (command, idol) in sizes)
        {
            var size = int.Parse(command[2], CultureInfo.InvariantCulture) + Math.Max(0, Math.Min(near, idol.IsTall ? 115 : 125) - 100);
            if (size == 100 && command[4] == "0") Commands.Remove(command);
            else command[2] = command[3] = Number(size);
        }
        sizes.Clear();
        (smallestDistance, width) = (int.MaxValue, 0);
    }

    /// <summary>Prepares the stage for a spoken line: opens the curtain, because the text window is about to appear.</summary>
    public void BeginPage()
    {
        Open();
        Measure();
        isWindowShown = true;
        isSomebodyAppearing = false;
    }

    private void EndWeather()
    {
        foreach (var running in particles) Add("Effect", running, "False");
        particles.Clear();
    }

    private void EndLook()
    {
        if (hasLook) Add("Effect", "", "False", "True", "", "PostEffect");
        hasLook = false;
    }

    private static Performer One(Directions directions) =>
        directions.TakeIdols() is [var idol] ? idol
            : throw StoryMistake.Unknown("idol", directions.Next() ?? "", Performer.All.Select(static idol => idol.Name));

    private Performer Here(Performer idol) =>
        figures.ContainsKey(idol) ? idol : throw new StoryMistake($"{idol.Name} is not on the stage: let her 'enter' first.");

    private string Image(Directions directions) =>
        directions.TakeFirst(images)
            ?? throw StoryMistake.Unknown("idol or picture on the stage", directions.Next() ?? "",
                [.. figures.Keys.Select(static idol => idol.Name), .. images]);

    /// <summary>
    /// Returns the idol's appearance after these directions. What they don't name stays the same; an idol who enters has everyday clothes (dress 02)
    /// and the gentle mood (1).
    /// </summary>
    private static Figure Dress(Directions directions, Performer idol, Figure figure)
    {
        figure = figure with
        {
            Dress = directions.Take("dress") ?? (figure.Dress.Length > 0 ? figure.Dress : "02"),
            Pose = directions.Take("pose", idol.Name) ?? (figure.Pose.Length > 0 ? figure.Pose : UsualPose),
            Mood = directions.Take("mood") ?? (figure.Mood.Length > 0 ? figure.Mood : "1"),
        };
        return figure with { Overlay = OverlayOf(idol, figure, directions.Take("overlay")) };
    }

    /// <summary>Returns the id of the picture for an idol's body: her own id, followed by the numbers of dress and pose.</summary>
    private static string Body(Performer idol, Figure figure) =>
        $"{idol.Id}{figure.Dress}{(figure.Pose == UsualPose && idol.IsGreeting && lowMoods.Contains(figure.Mood) ? OtherPose : figure.Pose)}";

    private static string Face(Performer idol, Figure figure) => Body(idol, figure) + figure.Mood;

    /// <summary>Returns the picture for an overlay, such as a blush. It depends on the idol's pose.</summary>
    private static string OverlayOf(Performer idol, Figure figure, string? overlay) => overlay?.Replace("{0}", Body(idol, figure)) ?? "";

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>Shows an idol's new dress, pose or face at her present position.</summary>
    private void Dress(Performer idol, Figure figure) =>
        Add("ShowCharacter", idol.Name, Body(idol, figure), Face(idol, figure), "0", Number(figure.X), "0", figure.Overlay);

    /// <summary>Updates the space that the idols need. Called only when they stand still for some time; while they move, they may overlap.</summary>
    private void Measure()
    {
        int[] places = [.. figures.Values.Select(static figure => figure.X).Order()];
        for (var i = 0; i < places.Length; i++)
        {
            width = Math.Max(width, Math.Abs(places[i]));
            if (i > 0) smallestDistance = Math.Min(smallestDistance, places[i] - places[i - 1]);
        }
    }

    private void Size(Performer idol, int percent, string time, string curve, string keepsFeet)
    {
        string[] command = ["ZoomCharacter", idol.Name, Number(percent), Number(percent), time, curve, keepsFeet];
        sizes.Add((command, idol));
        Add(command);
    }

    private void GoTo(Performer idol, int x)
    {
        Move(idol, x, FadeMilliseconds, "easeInOutQuad");
        figures[idol] = figures[idol] with { X = x };
    }

    private void Move(Performer idol, int x, int time, string curve) => Add("MoveCharacter", idol.Name, Number(x), "0", Number(time), curve);

    private void Cover(string with, int time)
    {
        if (cover is not null) return;
        WaitForEntrance();
        if (isWindowShown) Add("DisplayWindow", "False");
        isWindowShown = false;
        Add("Fade", "True", with, Number(time));
        cover = with;
    }

    /// <summary>
    /// Waits until an idol who is entering has faded in completely. The game combines simultaneous fades into one, so an idol who leaves meanwhile
    /// would fade in with the other and stay.
    /// </summary>
    private void WaitForEntrance()
    {
        if (isSomebodyAppearing) Add("Wait", Number(FadeMilliseconds));
        isSomebodyAppearing = false;
    }
}
