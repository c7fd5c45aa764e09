using System.Globalization;
using System.Text.RegularExpressions;
using Tivane.Art.Text;
using Tivane.Engine;
using Tivane.Studio.Speech;

namespace Tivane.ContentBuilder;

/// <summary>Parses a story, which is written like a play, and converts it to the commands that the game executes.</summary>
internal sealed partial class StoryReader
{
    private const string Player = "You", Everybody = "All";

    /// <summary>Numbers of the name plates in the text window, for the player and for speakers other than a single idol.</summary>
    private const string PlayerPlate = "97", GuestPlate = "98";

    private readonly SourceFile source;
    private readonly StageNames names;
    private readonly ICollection<Problem> problems;
    private readonly StoryStage stage = new();
    private readonly Dictionary<string, Action<Directions>> words;
    private readonly HashSet<string> guests = [];
    private readonly SortedSet<int> idols = [];
    private readonly List<Story.Line> lines;
    private readonly Pair? pair;
    private readonly HashSet<string> noises = [];
    private readonly string id;
    private string title = "";

    private StoryReader(SourceFile source, StageNames names, ICollection<Problem> problems, Pair? pair, List<Story.Line> lines)
    {
        (this.source, this.names, this.problems, this.pair, this.lines) = (source, names, problems, pair, lines);
        id = NumberCheck.NumberOf(source);
        words = new()
        {
            ["place"] = stage.Place, ["enter"] = stage.Enter, ["leave"] = stage.Leave, ["move"] = stage.Change, ["mood"] = stage.Mood, ["act"] = stage.Act,
            ["show"] = Show, ["hide"] = stage.Hide, ["still"] = stage.Still, ["camera"] = stage.Camera, ["weather"] = stage.Weather, ["look"] = stage.Look,
            ["music"] = Music, ["noise"] = Noise, ["pause"] = Pause, ["window"] = Window,
        };
    }

    /// <summary>
    /// Parses a story file. Lines with mistakes are added to <paramref name="problems"/> and skipped. If players choose two idols for the story, the
    /// result has a script for each possible pair, and at the end an entry without commands that contains the voices for all scripts.
    /// </summary>
    public static IReadOnlyList<Story> Read(SourceFile source, StageNames names, ICollection<Problem> problems)
    {
        var pairs = Pair.In(source.Text);
        if (pairs.Count == 0) return [new StoryReader(source, names, problems, null, []).Read()];
        var (mistakes, lines) = (new List<Problem>(), new List<Story.Line>());
        List<Story> stories =
            [.. pairs.Select(pair => new StoryReader(source, names, mistakes, pair, lines).Read()).Select(static story => story with { Lines = [] })];
        foreach (var mistake in mistakes.Distinct()) problems.Add(mistake);
        return [.. stories, new(stories[0].Id.Split('-')[0], "", [.. stories.SelectMany(static story => story.Idols).Distinct().Order()], [], lines)];
    }

    private Story Read()
    {
        var number = 0;
        foreach (var line in source.Text.ReplaceLineEndings("\n").Split('\n'))
        {
            number++;
            if (line.Trim() is not { Length: > 0 } text || Words.IsRemark(text)) continue;
            try
            {
                if (pair is null) ReadLine(text);
                else if (pair.Cast(text) is { } ours) ReadLine(ours);
            }
            catch (StoryMistake mistake)
            {
                problems.Add(source.Wrong(number, mistake.Message));
            }
        }
        stage.EnlargeFigures();
        if (title.Length == 0 && pair is null) problems.Add(source.Wrong(1, "Write its title first: title The Shortcut"));
        return new(id + pair, title, [.. idols], stage.Commands, lines);
    }

    private void ReadLine(string text)
    {
        var word = text.Split(' ', '\t')[0];
        var rest = text[word.Length..].Trim();
        if (word == "title") title = rest;
        else if (word == "guest") guests.Add(rest);
        else if (word == Pair.Word) Pair.Check(rest);
        else if (ScenarioScript.Commands.TryGetValue(word, out var forms)) AddCommand(word, rest, forms);
        else if (words.TryGetValue(word, out var direct))
        {
            direct(new(rest, names));
            idols.UnionWith(stage.Present.Select(static idol => idol.Id));
        }
        else if (text.Split(':', 2) is [var head, var message]) ReadPage(head.Trim(), message.Trim());
        else throw StoryMistake.Unknown("word", word, [.. words.Keys, "title", "guest", Pair.Word, .. ScenarioScript.Commands.Keys]);
    }

    private void ReadPage(string head, string message)
    {
        if (message.Length == 0) throw new StoryMistake("There is nothing to read on this page.");
        if (PageLayout.Exceeds(message) is { } tooMuch)
            throw new StoryMistake($"A page has room for two lines; here \"{tooMuch}\" is left over. Say it shorter, or on a page of its own.");
        if (head == Player) AddTalk("", "<firstname>", message, "0", "", "0", "None", PlayerPlate, "");
        else if (guests.Contains(head)) AddTalk("", head, message, "0", "", "0", "None", GuestPlate, "");
        // An idol speaks under another name ("Nemuri as The piano"), usually before she appears. If she is on the stage already, her lips move.
        else if (head.Split(" as ") is [var hidden, var guise] && guests.Contains(guise) && Performer.Find(hidden) is { } voice)
        {
            var (key, overlay) = stage.Present.Contains(voice) ? (voice.Name, stage.Speak(voice, new("", names)).Overlay) : ("", "");
            AddTalk(key, guise, message, "0", Voice(voice, message) ?? "", "0", "None", GuestPlate, overlay);
        }
        else
        {
            var directions = new Directions(head, names);
            var isEverybody = directions.Has(Everybody);
            var speakers = isEverybody ? [.. stage.Present] : directions.TakeIdols();
            if (speakers.Count == 0)
                throw StoryMistake.Unknown("speaker", head, [Player, Everybody, .. Performer.All.Select(static idol => idol.Name), .. guests]);
            idols.UnionWith(speakers.Select(static idol => idol.Id));
            if (speakers is [var idol])
            {
                var (face, overlay, balloon, motion) = stage.Speak(idol, directions);
                AddTalk(idol.Name, idol.Name, message, face, Voice(idol, message) ?? "", balloon, motion, Number(idol.Id), overlay);
            }
            else AddChorus(speakers, isEverybody ? "Everybody" : string.Join(" & ", speakers.Select(static idol => idol.Name)), message, directions);
        }
    }

    /// <summary>Adds a line that several idols say together.</summary>
    private void AddChorus(List<Performer> speakers, string name, string message, Directions directions)
    {
        directions.End();
        stage.BeginPage();
        foreach (var idol in speakers)
            if (Voice(idol, message) is { } cue) stage.Add("PlayVoice", cue, idol.Name);
        AddTalk("", name, message, "0", "", "0", "None", GuestPlate, "");
    }

    /// <summary>Adds the command Talk, which shows a page of text and waits for a tap.</summary>
    /// <param name="key">Name of the idol on the stage who speaks. Empty if the speaker isn't there.</param>
    /// <param name="plate">Number of the name plate: an idol's id, <see cref="PlayerPlate"/> or <see cref="GuestPlate"/>.</param>
    private void AddTalk(string key, string name, string message, string face, string voice, string balloon, string motion, string plate, string overlay)
    {
        stage.BeginPage();
        stage.Add("Talk", key, name, PageLayout.Arrange(message), face, voice, balloon, motion, "InputWait", plate, overlay);
    }

    /// <summary>Returns the part of a message that a voice can say, or null if there is none, as in a line of dots.</summary>
    public static string? Say(Performer idol, string message)
    {
        var text = Spoken(message);
        if (Language.Say(text.Split(' ')).Count == 0) return null;
        return text.Any(char.IsDigit) ? throw new StoryMistake($"{idol.Name} can't say a number in digits: write it as a word.") : text;
    }

    /// <summary>Returns the name of the sound for an idol's line, or null if she is silent. The line is added to those that are generated.</summary>
    private string? Voice(Performer idol, string message)
    {
        if (Say(idol, message) is not { } text) return null;
        // The script for another pair of idols may already contain this line. Then both use the same sound.
        if (pair is not null && lines.Find(line => line.Idol == idol.Id && line.Text == text) is { Cue: { } said }) return said;
        var line = new Story.Line($"{id}{lines.Count + 1:000}", idol.Id, text);
        lines.Add(line);
        return line.Cue;
    }

    /// <summary>Removes everything from a message that voices can't say: the player's name, quotation marks, brackets and tags.</summary>
    private static string Spoken(string message)
    {
        var text = Signs().Replace(PlayerName().Replace(message, ""), "").Replace("—", ", ");
        return Spaces().Replace(text, " ").Trim().TrimStart(',', '.', '!', '?', ' ');
    }

    private void AddCommand(string name, string rest, ScenarioParameter[] forms)
    {
        List<string> values = [.. DebugScenarioView.ReadScript($"{name},{rest}").CommandList.ListData[0].Parameters.Select(static value => value.Trim())];
        if (rest.Length == 0) values.Clear();
        if (values.Count > forms.Length)
            throw new StoryMistake($"{name} takes {forms.Length} values, and here are {values.Count}: {string.Join(", ", forms.Select(static form => form.Name))}.");
        if (forms.Skip(values.Count).FirstOrDefault(static form => form.IsRequired) is { } missing)
            throw new StoryMistake($"{name} needs its {missing.Name}: {string.Join(", ", forms.Select(static form => form.Name))}.");
        foreach (var (form, value) in forms.Zip(values))
            if (!Fits(form, value)) throw new StoryMistake($"{name}: its {form.Name} can't be '{value}'.");
        if (name is "Talk" or "Click" or "Wait") stage.Open();
        stage.Add([name, .. values]);
        // After a jump, the game skips the first command behind the label. So a command without effect is added there.
        if (name == "Label") stage.Add("ChageWindow");
    }

    private static bool Fits(ScenarioParameter form, string value) => value == form.Default || form.Kind switch
    {
        ScenarioParameterKind.Number or ScenarioParameterKind.Percent or ScenarioParameterKind.Milliseconds or ScenarioParameterKind.Body
            or ScenarioParameterKind.Face
            or ScenarioParameterKind.Background or ScenarioParameterKind.Still =>
            int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out _),
        ScenarioParameterKind.Switch => bool.TryParse(value, out _),
        ScenarioParameterKind.Curve => Enum.TryParse<EaseType>(value, out _),
        ScenarioParameterKind.Page => Enum.TryParse<ScenarioMessageWindow.PageControl>(value, out _),
        ScenarioParameterKind.Cover => Enum.TryParse<ScenarioFadeManager.Type>(value, out _),
        ScenarioParameterKind.Effect => value is "PostEffect" or "Particle",
        _ => true,
    };

    private void Show(Directions directions)
    {
        var name = directions.TakeFirst(names.All("picture")) ?? throw StoryMistake.Unknown("picture", directions.Next() ?? "", names.All("picture"));
        stage.Show(name, names.Find("picture", name)!, directions);
    }

    private void Music(Directions directions)
    {
        if (directions.Has("ends")) stage.Add("StopBgm");
        else stage.Add("PlayBgm", directions.Need("music"), "", "True");
        directions.End();
    }

    /// <summary>Plays a noise. One with "goes on" is repeated until "noise ends" or the end of the story.</summary>
    private void Noise(Directions directions)
    {
        if (directions.Has("ends"))
        {
            stage.Add("StopSe");
            noises.Clear();
            return;
        }
        var cue = directions.Need("noise");
        var goesOn = directions.Has("goes on");
        directions.End();
        if (!goesOn) stage.Open();
        else if (!noises.Add(cue)) throw new StoryMistake("This noise goes on already; write 'noise ends' where it stops.");
        stage.Add("PlaySe", cue, cue, goesOn ? "True" : "False");
    }

    private void Pause(Directions directions)
    {
        var seconds = directions.Next();
        if (!double.TryParse(seconds, CultureInfo.InvariantCulture, out var length) || length is <= 0 or > 10)
            throw new StoryMistake("Write the length of the pause in seconds: pause 1.5");
        directions.End();
        stage.Pause(length);
    }

    private void Window(Directions directions)
    {
        if (!directions.Has("shakes")) throw new StoryMistake("Write 'window shakes'.");
        directions.End();
        stage.Add("AnimationWindow", "Shake");
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    [GeneratedRegex("[,]? ?<(first|family|full)name>")]
    private static partial Regex PlayerName();

    [GeneratedRegex("[\"“”()*]|<[^>]*>")]
    private static partial Regex Signs();

    [GeneratedRegex(" {2,}")]
    private static partial Regex Spaces();
}
