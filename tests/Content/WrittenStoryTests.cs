/*
 * Passes typed story text to StoryReader.Read and checks the commands, spoken lines and problems
 * that come back. ReadAll first parses the name table, then the story, and both steps add to the
 * same problem list; Read wraps it for texts that yield exactly one story. Most tests put Opening
 * in front of their own lines, so that Hinori and Rui are already on the stage. They then pick
 * commands by field 0, the command's name, and compare other fields by position.
 */
using System.Text;
using Tivane.Art.Interface;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

/// <summary>Reading of the stories that writers type, and the mistakes that are reported to them.</summary>
public sealed class WrittenStoryTests
{
    /// <summary>
    /// Each row has a kind, a name and a value, and the expectations below contain these values.
    /// For example, 'seaside, night' gives the 11 of a Background command, and {0} in the overlay's
    /// path is replaced by the number of the idol's picture. A changed value here needs the same
    /// change in the tests.
    /// </summary>
    private const string Names = """
        place    seaside        1
        place    seaside, night 11
        dress    stage          01
        pose     Hinori wave    2
        mood     gentle         1
        mood     joyful         2
        mood     worried        3
        overlay  crying         Option/{0}/tears
        motion   shaking        Shake
        balloon  note           7
        weather  rain           rain
        still    promise        1
        picture  map            Tivane/Story/map.png
        noise    door           660000060
        """;

    private const string Opening = "title  A Test\nguest  The caretaker\nplace  seaside\nenter  Hinori left\nenter  Rui right\n";

    /// <summary>
    /// The second value is only a part of the expected message. Several rows depend on the stage
    /// that Opening sets: Hinori is on the left, Rui on the right, Kuko is absent and no still is
    /// shown.
    /// </summary>
    [Theory]
    [InlineData("Hinory: Hello!", "There is no speaker 'Hinory'; did you mean 'Hinori'?")]
    [InlineData("Hinori joyfull: Hello!", "There is no direction 'joyfull'; did you mean 'joyful'?")]
    [InlineData("Kuko joyful: Hello!", "Kuko is not on the stage")]
    [InlineData("Hinori: We have 9 doors.", "write it as a word")]
    [InlineData("Hinori:", "There is nothing to read")]
    [InlineData("entre Kuko middle", "There is no word 'entre'; did you mean 'enter'?")]
    [InlineData("enter Hinori middle", "Hinori is here already")]
    [InlineData("enter Kuko right", "Rui stands there")]
    [InlineData("leave Kuko", "Kuko is not on the stage")]
    [InlineData("move Rui sideways", "There is no way to move 'sideways'")]
    [InlineData("place seeside", "There is no place 'seeside'; did you mean 'seaside'?")]
    [InlineData("hide map", "There is no idol or picture on the stage 'map'")]
    [InlineData("still ends", "No still is shown")]
    [InlineData("pause long", "pause 1.5")]
    [InlineData("MoveCharacter", "MoveCharacter needs its key")]
    [InlineData("Wait soon", "its time can't be 'soon'")]
    [InlineData("Click 1", "Click takes 0 values")]
    public void A_mistake_in_a_story_is_reported_with_its_line_and_a_remedy(string line, string told)
    {
        var (_, problems) = Read(Opening + line);
        // One mistake must lead to one problem, without others that follow from it.
        var problem = Assert.Single(problems);
        Assert.Equal(6, problem.Line);
        Assert.Contains(told, problem.Message);
    }

    [Fact]
    public void A_story_text_too_long_for_its_window_is_reported_if_its_typeface_is_installed()
    {
        var (_, problems) = Read(Opening +
            "The caretaker: This goes on and on, much longer than any window could ever hold, until nobody remembers how it began, and still there is more.");
        // Whether a text fits is only reported if the typeface in use is the designed one. With
        // another typeface even this long text must pass without a problem.
        if (Typefaces.Chosen != Typefaces.Designed) Assert.Empty(problems);
        else Assert.Contains("\"more.\" is left over", Assert.Single(problems).Message);
    }

    [Fact]
    public void An_idol_who_usually_waves_takes_another_pose_while_she_is_worried()
    {
        // Opening shows pictures 1021 and 3021. Each of these five lines then adds one
        // ShowCharacter: 3021, 1022, 1021, 1022 and 1021, which makes seven in all.
        var (story, problems) = Read(Opening + """
            mood Rui worried
            Hinori worried, crying: Where is everybody?
            Hinori joyful: There!
            mood Hinori worried
            mood Hinori joyful
            """);
        Assert.Empty(problems);
        // Rui's usual pose, a hand on her hip, suits any mood, so she keeps it while she is worried.
        Assert.Equal(["1021", "3021", "3021", "1022", "1021", "1022", "1021"],
            story.Commands.Where(static command => command[0] == "ShowCharacter").Select(static command => command[2]));
        // Field 4 is the picture followed by the mood's number from the name table: 1022 and
        // worried (3) give 10223, 1021 and joyful (2) give 10212.
        Assert.Equal(["10223", "10212"], story.Commands.Where(static command => command[0] == "Talk").Select(static command => command[4]));
        Assert.Equal("Option/1022/tears", story.Commands.First(static command => command[0] == "Talk")[10]);
    }

    [Fact]
    public void A_spoken_line_leaves_out_what_is_only_written()
    {
        var (story, problems) = Read(Opening + """
            Hinori joyful, crying, note: Good morning, <firstname>! (Psst!) Did you see "it"?
            Hinori: …
            You: Nobody hears this.
            Hinori and Rui: Ready!
            Kuko as The caretaker: Boo!
            Rui as The caretaker: Boo!
            """);
        Assert.Empty(problems);
        // Hinori is 1 and Rui is 3. Kuko isn't listed, although she speaks a line under the
        // caretaker's name.
        Assert.Equal([1, 3], story.Idols);
        // The placeholder for the player's name goes together with the comma before it, and
        // brackets and quotation marks go too. The line with only an ellipsis and the player's own
        // line yield nothing to speak, while a line shared by two idols yields one entry for each
        // of them.
        Assert.Equal(["Good morning! Psst! Did you see it?", "Ready!", "Ready!", "Boo!", "Boo!"], story.Lines.Select(static line => line.Text));
        Assert.Equal(["Hinori", "10212", story.Lines[0].Cue, "7", "Option/1021/tears"],
            new[] { 1, 4, 5, 6, 10 }.Select(place => story.Commands.First(static command => command[0] == "Talk")[place]));
        // Five spoken lines need only two of these commands, since a Talk command can carry a cue
        // itself, as field 5 of the first one shows.
        Assert.Equal(2, story.Commands.Count(static command => command[0] == "PlayVoice"));
        // An idol who is on the stage moves her lips even if she speaks under another name.
        Assert.Equal(["", "Rui"],
            story.Commands.Where(static command => command[0] == "Talk" && command[2] == "The caretaker").Select(static command => command[1]));
    }

    /// <summary>
    /// The first text breaks between its sentences, the second at a comma although sentences end
    /// earlier, and the third fits on one line. The \\n in the expected text is a backslash and an
    /// n, not a line break.
    /// </summary>
    [Theory]
    [InlineData("She hung in it for four minutes! And you are all nine minutes late!", "She hung in it for four minutes!\\nAnd you are all nine minutes late!")]
    [InlineData("Hee hee! Three days! I've lived here for three whole days, and nobody looked for me!",
        "Hee hee! Three days! I've lived here for three whole days,\\nand nobody looked for me!")]
    [InlineData("It fits. One line is enough!", "It fits. One line is enough!")]
    public void A_story_text_on_two_lines_breaks_where_a_reader_pauses(string written, string shown)
    {
        var (story, problems) = Read(Opening + "Hinori: " + written);
        Assert.Empty(problems);
        Assert.Equal(shown, story.Commands.First(static command => command[0] == "Talk")[3]);
        // The break belongs to the display only; the line to be spoken keeps the text as written.
        Assert.Equal(written, Assert.Single(story.Lines).Text);
    }

    [Fact]
    public void The_scenery_of_a_story_changes_only_while_the_screen_is_faded_out()
    {
        var (story, problems) = Read(Opening + """
            Hinori: One!
            place  seaside, night
            enter  Kuko
            Kuko: Two!
            enter  Rui right
            leave  Kuko
            """);
        Assert.Empty(problems);
        var names = string.Join(' ', story.Commands.Select(static command => command[0]));
        // The second Background stands between two Fade commands, after Hinori's line. Changing
        // the place also clears the stage, which is why Rui can enter again. After Kuko's line the
        // place stays the same, so Rui enters and Kuko leaves without another Fade.
        Assert.Equal("Fade Background ShowCharacter ZoomCharacter ShowCharacter ZoomCharacter Chapter Fade Talk DisplayWindow Fade HideCharacter Background ShowCharacter ZoomCharacter Wait Fade Talk ShowCharacter ZoomCharacter MoveCharacter Wait HideCharacter", names);
        Assert.Equal("11", story.Commands.Last(static command => command[0] == "Background")[1]);
    }

    /// <summary>
    /// Alone on the stage, Hinori is shown at 125. In the fourth row Kuko stands beside her during
    /// the first line, and no size is set even after Kuko has left.
    /// </summary>
    [Theory]
    [InlineData("", "125")]
    [InlineData("enter Kazane right", "120 115")]
    [InlineData("enter Kazane right\nmove Hinori far right\nmove Kazane left", "110 110")]
    [InlineData("enter Kuko middle\nHinori: Make room!\nleave Kuko", "")]
    [InlineData("move Hinori closer\nHinori: Look!\nmove Hinori back", "125 150 125")]
    public void Idols_with_more_space_on_the_story_stage_are_shown_larger(string others, string sizes)
    {
        // After the second place Rui and Hinori stand close together on the left, so that scene
        // adds no size to any row.
        var (story, problems) = Read($"title A Test\nplace seaside\nenter Hinori left\n{others}\nHinori: Here!\nplace seaside, night\nenter Rui far left\nenter Hinori near left\nRui: There!");
        Assert.Empty(problems);
        Assert.Equal(sizes, string.Join(' ', story.Commands.Where(static command => command[0] == "ZoomCharacter").Select(static command => command[2])));
    }

    [Fact]
    public void A_pair_story_has_a_version_for_each_pair_without_the_lines_of_other_idols()
    {
        // First and Second stand for the two idols of a version. A line is kept only if the idols
        // it names all belong to the pair: 'Rui joyful, with Kuko' is missing from the version for
        // Hinori and Rui.
        var (stories, problems) = ReadAll("""
            guest  The caretaker
            pair   Hinori Rui Kuko
            place  seaside
            enter  First left
            enter  Second right, joyful
            The caretaker: First come, first served!
            Hinori joyful: Me!
            Rui: You?
            Rui joyful, with Kuko: Dinner is on you.
            Kuko and Hinori: Buns!
            """);
        Assert.Empty(problems);
        // Three idols make six ordered pairs, with Hinori as 1, Rui as 3 and Kuko as 5. The story
        // without a suffix comes last.
        Assert.Equal(["-1-3", "-1-5", "-3-1", "-3-5", "-5-1", "-5-3", ""], stories.Select(static story => story.Id["350010101".Length..]));
        Assert.Equal(["First come, first served!", "Me!", "You?"], Pages(stories[0]));
        Assert.Equal(["First come, first served!", "Me!", "Buns!"], Pages(stories[1]));
        Assert.Equal(["First come, first served!", "You?", "Dinner is on you."], Pages(stories[5]));
        Assert.Equal(["Kuko", "Rui"], stories[5].Commands.Where(static command => command[0] == "ShowCharacter").Select(static command => command[1]));
        // A line that several versions of the story share is recorded only once.
        Assert.Equal(new { Lines = 5, Cues = 5 },
            new { Lines = stories[^1].Lines.Count, Cues = stories[^1].Lines.Select(static line => line.Cue).Distinct().Count() });
        // The last story holds the lines for all versions: 'Me!', 'You?', 'Dinner is on you.' and
        // 'Buns!' once for each of two idols, which makes the five above. The versions for pairs
        // have no lines and only refer to these cues.
        Assert.All(stories.SkipLast(1), story => Assert.Empty(story.Lines));
        // A Talk command without a cue, such as the caretaker's, is left out of the comparison.
        Assert.All(stories[0].Commands.Where(static command => command[0] == "Talk" && command[5].Length > 0),
            command => Assert.Contains(stories[^1].Lines, line => line.Cue == command[5]));

        Assert.Contains("'Ruy'", Assert.Single(ReadAll("pair Hinori Ruy Kuko\nplace seaside").Problems).Message);
        // Four of the six pairs include Rui, yet the mistake must be reported only once.
        Assert.Contains("Rui is not on the stage", Assert.Single(ReadAll("pair Hinori Rui Kuko\nplace seaside\nact Rui shaking").Problems).Message);

        static IEnumerable<string> Pages(ContentBuilder.Story story) =>
            story.Commands.Where(static command => command[0] == "Talk").Select(static command => command[3]);
    }

    private static (ContentBuilder.Story Story, List<Problem> Problems) Read(string text)
    {
        // Fails if the text yields several stories, so a text with a pair line has to go through
        // ReadAll.
        var (stories, problems) = ReadAll(text);
        return (Assert.Single(stories), problems);
    }

    private static (IReadOnlyList<ContentBuilder.Story> Stories, List<Problem> Problems) ReadAll(string text)
    {
        var problems = new List<Problem>();
        // The names share the problem list with the story, so a mistake in the table would show up
        // in the tests that expect no problems.
        var names = new StageNames(Source("stage.names", Names), problems);
        return (StoryReader.Read(Source("350010101-a-test.story", text), names, problems), problems);

        static SourceFile Source(string name, string text) => new("Stories/" + name, "content/Stories/" + name, Encoding.UTF8.GetBytes(text));
    }
}
