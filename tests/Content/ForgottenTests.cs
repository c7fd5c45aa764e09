/*
 * Damages a private copy of the content tables, or a small song or story made for the test, and
 * compares what the content checks report with what is expected. The constructor copies the tables
 * of content/Server into a temporary folder, Edit and Put change the copies, and Find runs
 * MasterCheck on them. xUnit creates a new instance for each test case, so an edit lasts for one
 * case only. The paths and text ids of the real content are read once and shared, so tests must
 * not change those sets.
 */
using System.Text;
using System.Text.RegularExpressions;
using Tivane.ContentBuilder;
using Tivane.SampleServer;

namespace Tivane.Tests.Content;

/// <summary>If a developer adds new content only in part, the content checks report what is missing and where it has to be added.</summary>
public sealed class ForgottenTests : IDisposable
{
    /// <summary>
    /// Tests run from the build output, so this climbs four folders to reach the real content. An
    /// output folder at another depth breaks it.
    /// </summary>
    private static readonly string sources = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../../content"));

    /// <summary>
    /// Built on first use and kept for all test cases, since only the tables differ between them.
    /// Paths tells the checks which files there are, Texts which text ids are defined.
    /// </summary>
    private static readonly Lazy<(HashSet<string> Paths, HashSet<string> Texts)> content = new(static () =>
        ([.. new FolderSource(Desktop.ProgramFolders.Content).Paths],
            TextFiles.IdsIn(SourceFile.In(Desktop.ProgramFolders.Content))));

    /// <summary>
    /// A valid song in which the test cases replace lines. Expected reports contain line numbers,
    /// counted from 1 at 'cue' with blank lines included, so 'form' is 4 and the chords are 10 and
    /// 16. Adding a line here shifts them, and other spacing can stop a case from finding its line.
    /// </summary>
    private const string Song = """
        cue     LiveMusic/610000001
        singer  Hinori
        key     D
        form    Verse Chorus
        part    voice  singer
        part    bass   bass

        section Verse
          dynamics p f
          chords  1 | 4
          voice   | 1 2 3 - | 4 - . . |
          words   | ha shi ru - | ne - . . |

        section Chorus
          stage   chorus
          chords  4 | 5
          voice   | 6 5 4 - | 5 - . . |
          words   | so la ne - | yo - . . |
        """;

    private readonly string folder = Directory.CreateTempSubdirectory("tivane-forgotten-").FullName;

    public ForgottenTests()
    {
        foreach (var table in Directory.GetFiles(Path.Combine(Desktop.ProgramFolders.Content, "Server"), "*.txt"))
            File.Copy(table, Path.Combine(folder, Path.GetFileName(table)));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <param name="table">Name of the table from which rows are removed.</param>
    /// <param name="rows">The text with which the removed rows begin.</param>
    /// <param name="mistake">The beginning of the expected report.</param>
    [Theory]
    [InlineData("Playmusic", "6100000013", "Music.txt: The song has no Hard difficulty; add a row for it to Playmusic.txt.")]
    [InlineData("ScoreUnit", "Hard", "Playmusic.txt: Difficulty: there is no 'Hard' in ScoreUnit.txt")]
    [InlineData("TrainingSquare", "9", "Card.txt: UR cards can't be trained; add squares for them to TrainingSquare.txt.")]
    [InlineData("RarityMstStruct", "10 ", "Card.txt: There are no medals for trading in a card of the rarity 10")]
    [InlineData("LotteryTheme", "5 ", "Lottery.txt: The lottery has no theme; add a row for it to LotteryTheme.txt.")]
    [InlineData("LotteryDraw", "9 ", "Lottery.txt: The lottery offers no draws; add a row for it to LotteryDraw.txt.")]
    [InlineData("LoginBonusDay", "301", "LoginBonus.txt: The login bonus has no days; add some to LoginBonusDay.txt.")]
    public void A_row_missing_from_a_table_is_reported(string table, string rows, string mistake)
    {
        // The unchanged tables must give no report, or the one below could not be put down to the
        // removed rows.
        Assert.Empty(Find());
        // A space at the end of the prefix limits it to one id: '10 ' leaves a row 101 alone,
        // while '301' removes every row that starts with these digits.
        Edit(table, lines => lines.Where(line => !line.StartsWith(rows)));
        Assert.Contains(Find(), told => told.StartsWith(mistake));
    }

    [Theory]
    [InlineData("Music", "610000099 | New | 11 | Rock | 0 | A | B | C | D | 1 | 1", "The text 'MusicLyric610000099' is missing",
        "The file Server/Chart/610000099.json is missing; write the song into content/Songs, with the cue LiveMusic/610000099.",
        "The file Tivane/Jacket/610000099/610000099.png is missing; name a cover", "The song has no Easy difficulty", "The song has no Normal difficulty",
        "The song has no Hard difficulty", "The song has no Expert difficulty")]
    [InlineData("Card", "100109 | 110109 | 1 | SR | 102 | 199 | Pops | 1 | 2 | 620 | 980 | 540 | false", "The text 'CardName100109' is missing",
        "The text 'Line720011091' is missing; write the line 1091 below idol 1 in Lines/idols.lines.",
        "The file Tivane/Card/Large/100109/card_01.png is missing; add its scene", "The file Tivane/Card/Large/110109/card_01.png is missing; add its scene",
        "The file Tivane/MiniCharacter/Character/199/199.prefab is missing; name an existing dress")]
    [InlineData("Playmusic", "6100000019 | 610000001 | Hard | 3 | 5", "The song has a row for Hard already, 6100000013; take one of them away.")]
    [InlineData("EventMusic", "610000004 | 800000001", "PlaymusicId: there is no '610000004' in Playmusic.txt; add it there, or name another.")]
    [InlineData("PointEvent", "800000009 | 2026-01", "The text 'EventName800000009' is missing", "Begin: the event 800000001 begins in the same month",
        "The file Tivane/View/Event/Event800000009View.scene is missing", "The file src/Client/social/events/Event800000009View.cs is missing",
        "The file Tivane/Event/Events/800000009/icon_event_home.png is missing", "The file Tivane/Event/Events/800000009/icon_event_live.png is missing",
        "The file Tivane/Event/Events/800000009/icon_event_logo.png is missing", "The event has no songs", "The event has no cards with a bonus",
        "The event has no rewards", "The event has no medals", "The event has no lottery", "The event has no shop", "The event has no banner",
        "The event has no announcement; add a row for it to Announcement.txt.")]
    [InlineData("PointEvent", "800000009 | 2026-13", "Begin: '2026-13' is no month.")]
    [InlineData("Lottery", "8 | Ticket | 8 | Week | 0 | 77 | 15 | 6 | 2 | 50 | false | 800000001", "Turn: an event's medals expire at the end of each month")]
    [InlineData("Mission", "110 | Weekly | Story | 4 | MainScenario | 101x15", "Deed: Story can't be repeated without end, but this group of missions restarts")]
    [InlineData("ScoreUnit", "Easy | 100102 | 15 | 50", "Cards: there are 1 cards; name 7, the six of the unit and the supporter's.")]
    [InlineData("LotteryDraw", "10 | 6 | 1 | 106x100 | UR |", "Promise: this lottery has no cards of UR or above")]
    [InlineData("LotteryDraw", "2 | 1 | 10 | 101x250 | SSR |", "Promise: the text on the button promises SR")]
    [InlineData("ShopGoods", "11 | Stone | Pocketful of Stars | 12 stars to start with | stars1 | 120 | 15 | 101x1 | 0 | 01..31",
        "Description: it says 12, but")]
    [InlineData("ShopGoods", "41 | Stamina | A | 30 stamina for 12 stars, 3 times | 5 | 12 | 0 | 5x1 | 3 | 01..31")]
    [InlineData("ShopGoods", "4 | Limit | Second Encore | A cake. | encore | 490 | 30 | 10x1 | 0 | 01..31", "Image: the picture 'encore' shows the name of another offer")]
    [InlineData("LotteryTheme", "1 | 1 | 7 4 |", "Idols: the lottery's picture shows 3 idols")]
    [InlineData("LoginBonus", "9 | Special | 1 | | Ten Treats", "The login bonus has no days; add some to LoginBonusDay.txt.",
        "CharacterId: name the idol who stands beside the calendar.")]
    [InlineData("LoginBonusDay", "102 | 1 | false |", "Goods: the row gives nothing; write ids and quantities, like 101x500.")]
    [InlineData("Mission", "102 | Weekly | Song | 0 | Live | 100102x1", "Times: write how often the player has to do it", "Goods: missions can't give cards")]
    [InlineData("Mission", "999 | Beginner | Song | 1 | Live | 5x1", "The beginners' board has space for 8 missions")]
    [InlineData("MissionGroup", "Beginner | Ever | 101x500 |", "The text 'MissionGroupBeginner' is missing",
        "Music: the beginners' board promises a song; name one.")]
    [InlineData("MissionGroup", "Daily | Ever | 101x1 |", "The text 'MissionGroupDaily' is missing",
        "No screen shows this group of missions; the groups are Special, Weekly, Main, Beginner.")]
    [InlineData("Lottery", "9 | Ticket | 9 | Never | 0 | 1 | 0 | 0 | 0 | 0 | false |", "The text 'LotteryDescription9' is missing", "The lottery has no theme",
        "The lottery offers no draws", "The screen has tabs for only 8 lotteries.")]
    [InlineData("Offer", "99 | Interview | 1 2 7 | 340000099 | 10x1", "The text 'OfferTitle99' is missing",
        "The offer has no story; write content/Stories/340000099-title.story, with a line 'pair'.")]
    [InlineData("SideStory", "360010009 | 1 | 3 | 20",
        "The file Server/Script/360010009.json is missing; write content/Stories/360010009-title.story, or take the row away.")]
    [InlineData("EventStory", "380001003 | 800000001 | 3 | 3200")]
    [InlineData("EventStory", "380001009 | 800000001 | 4 | 5000", "The file Server/Script/380001009.json is missing")]
    [InlineData("ShopGoods", "41 | Stamina | A | B | nothing | 10 | 0 | 5x1 | 0 | 01..31", "The file Tivane/Item/Frame/nothing.png is missing; name an item")]
    public void An_incomplete_new_row_is_reported_with_everything_that_is_missing(string table, string row, params string[] mistakes)
    {
        // Put takes the text up to the first space as the key and compares it with that space, so
        // '8 | Ticket' replaces row 8 but keeps 800000001.
        Put(table, row);
        var found = Find();
        Assert.All(mistakes, mistake => Assert.Contains(found, told => told.StartsWith($"{table}.txt: {mistake}")));
        // Equal counts rule out unexpected reports: song 610000099 must give exactly seven, for a
        // text, the chart, the cover and four difficulties. A case without expected texts states
        // that its row is valid.
        Assert.Equal(mistakes.Length, found.Count);
    }

    [Fact]
    public void A_card_rarity_that_no_lottery_contains_is_reported()
    {
        // Sets a column that holds just 2 to 0, whatever its width: '| 6 | 2  | 50 |' becomes '| 6
        // | 0 | 50 |', while '| 20 |' stays.
        Edit("Lottery", static lines => lines.Select(static line => Regex.Replace(line, @"\| 2 +\|", "| 0 |")));
        // Compares the whole list, so the lowered rates must cause no other report, and the
        // missing rarity is told only once.
        Assert.Equal(["Card.txt: UR cards can't be drawn; add a column UR to Lottery.txt with how often they are."], Find());
    }

    [Theory]
    [InlineData("key ", "key D in minor really", "(3): 'key' takes one value, not 'D in minor really'.")]
    [InlineData("cue ", "cue LiveMusik/610000001", "(1): The game doesn't find this cue; write LiveMusic/610000001.")]
    [InlineData("  words   | ha", "  words   | ha the ru - | ne - . . |", "(12): 'the' can't be sung; write consonant and vowel")]
    [InlineData("form ", "", "(1): The song needs a line 'form' that lists its sections.")]
    [InlineData("cue ", "", "(1): The song needs a line 'cue'")]
    [InlineData("  stage   chorus", "  stage verse", "(4): The song has no sung chorus")]
    [InlineData("singer ", "singer Hinori and Somebody", "(2): There is no idol 'Somebody'. There are: Hinori, Orika.")]
    [InlineData("singer ", "", "(1): The song has no singer")]
    [InlineData("  dynamics p f", "  singer Orika", "(9): Orika does not sing this song; write Hinori or all.")]
    [InlineData("  chords ", "  chords 4 | 5x", "(10): '5x' is not a chord; write 1, 6m, 4maj7 or 5/7.", "(16): '5x' is not a chord")]
    [InlineData("part    bass ", "part bass basss", "(6): There is no instrument 'basss'.")]
    public void A_mistake_in_a_song_is_reported_with_its_line(string begin, string instead, params string[] mistakes)
    {
        Assert.Empty(Find(Song));
        // The literal has the line endings of this source file, so they are unified before
        // splitting. Replacing a line with empty text leaves an empty line, which keeps the
        // numbers of the lines after it. '  chords ' matches in both sections, hence two expected
        // reports.
        var found = Find(string.Join('\n', Song.ReplaceLineEndings("\n").Split('\n').Select(line => line.StartsWith(begin) ? instead : line)));
        // Pairs expected and found reports in order. Zip stops at the shorter list, so a missing
        // report would go unnoticed here; the count below catches it and permits extra ones.
        Assert.All(mistakes.Zip(found), static pair => Assert.StartsWith("a.song" + pair.First, pair.Second.ToString()));
        Assert.True(found.Count >= mistakes.Length);

        // Hides the Find of the class, as no tables are involved. The second file supplies the
        // only two idols, whose names appear in the expected reports.
        static IReadOnlyList<Problem> Find(string song) => SoundJobs.FindMistakes(
            [File("Songs/a.song", song), File("Lines/idols.lines", "idol 1 Hinori\nidol 2 Orika")]);

        static SourceFile File(string path, string text) => new(path, Path.GetFileName(path), Encoding.UTF8.GetBytes(text));
    }

    /// <summary>
    /// The file <paramref name="other"/> is older, so of two files with the same number the one at <paramref name="path"/> is reported.
    /// </summary>
    [Theory]
    [InlineData("Songs/a.song", "cue LiveMusic/610000001", "Songs/b.song", "(1): LiveMusic/610000001 belongs to b.song; take another number.")]
    [InlineData("Stories/360010001-a.story", "", "Stories/360010001-b.story", ": 360010001 belongs to 360010001-b.story; take another number.")]
    [InlineData("Stories/the-long-swim.story", "", "Stories/1-b.story", ": Its name must begin with its number, such as 350010101-the-shortcut.story.")]
    [InlineData("Radio/1-a.radio", "", "Stories/1-b.story")]
    public void A_missing_or_duplicate_number_of_a_song_story_or_radio_show_is_reported(string path, string text, string other, params string[] mistakes)
    {
        // The files are really written, because their age decides which one keeps the number. The
        // query is lazy, so writing and dating happen while FindMistakes goes through it.
        var sources = ((string[])[path, other]).Select(name =>
        {
            var file = Path.Combine(folder, Path.GetFileName(name));
            File.WriteAllText(file, text);
            if (name == other) File.SetLastWriteTimeUtc(file, DateTime.UnixEpoch);
            return new SourceFile(name, file, Encoding.UTF8.GetBytes(text));
        });
        // Compares whole reports, full path included. The last case expects none: a radio show and
        // a story may have the same number.
        Assert.Equal(mistakes.Select(mistake => Path.Combine(folder, Path.GetFileName(path)) + mistake),
            NumberCheck.FindMistakes(sources).Select(static problem => problem.ToString()));
    }

    [Fact]
    public void A_song_or_story_that_no_table_lists_is_reported()
    {
        // Only the rows go, while the set of content paths stays as it is, so the song and the
        // story are present without a table that names them.
        Edit("Music", static lines => lines.Where(static line => !line.StartsWith("610000003")));
        Edit("SideStory", static lines => lines.Where(static line => !line.StartsWith("360010002")));
        Assert.Contains("Music.txt: The song LiveMusic/610000003 is in no table, so players can't choose it; add a row for it.", Find());
        Assert.Contains(Find(), static told => told.StartsWith("Scenario.txt: The story 360010002 is in no table, so players can't read it"));
    }

    [Fact]
    public void A_picture_file_with_the_path_of_a_drawn_picture_is_reported() =>
        Assert.Equal("shelf.png: The catalogue draws this picture; remove the file, or rename it.",
            Assert.Single(PictureJobs.FindDrawn([new("Tivane/Home/shelf.png", "shelf.png", []), new("Tivane/Home/mine.png", "mine.png", [])])).ToString());

    /// <summary>A copy of a title in another file would stay unchanged when the title in the table changes.</summary>
    [Fact]
    public void Song_titles_are_written_only_in_the_music_table()
    {
        // Takes the second column of the real music table. Titles of one word are left out, as
        // such a word can occur in code or text by chance.
        string[] titles = [.. File.ReadLines(Path.Combine(sources, "Server/Music.txt")).Where(static line => line.StartsWith("6100000"))
            .Select(static line => line.Split('|')[1].Trim()).Where(static title => title.Contains(' '))];
        // With no titles, for example after a change of the ids, the search below would succeed
        // without testing anything.
        Assert.NotEmpty(titles);
        var files = ((string[])["../src/ContentBuilder", "Server/Pages", "Server/Text"])
            .SelectMany(static folder => Directory.GetFiles(Path.Combine(sources, folder), "*", SearchOption.AllDirectories));
        Assert.Empty(from file in files let text = File.ReadAllText(file) from title in titles where text.Contains(title) select $"{file} names {title}");
    }

    [Fact]
    public void The_examples_in_the_guide_to_adding_content_are_valid()
    {
        // A copy, because the loop adds the ids of the example texts and the original is shared
        // with other tests.
        var texts = content.Value.Texts.ToHashSet();
        var name = "";
        // Applies the guide's examples as a developer would. A line '# content/Server/Card.txt,
        // ...' sets the file and a line of backticks ends it. Lines after the file's name count as
        // its content: a row for a table, a .json line whose second quoted string is a text id, or
        // a .lines line whose first four characters complete an id, so that '1091' gives
        // 'Line720011091'.
        foreach (var line in File.ReadLines(Path.Combine(sources, "../docs/adding.md")))
            if (line.StartsWith("# ")) name = line[2..].Split(' ', ',')[0];
            else if (line.StartsWith("```")) name = "";
            else if (line.Length == 0) continue;
            else if (name.StartsWith("content/Server/") && name.EndsWith(".txt")) Put(Path.GetFileNameWithoutExtension(name), line);
            else if (name.EndsWith(".json")) texts.Add(line.Split('"')[3]);
            else if (name.EndsWith(".lines")) texts.Add("Line72001" + line.Trim()[..4]);
        // If the loop recognised no examples, the check below would see untouched tables and pass,
        // so one id from the guide is looked for first.
        Assert.Contains("CardName100106", texts);
        Assert.Empty(MasterCheck.Find(folder, texts));
    }

    /// <summary>
    /// Adds a row to a table and removes any row with the same key: a developer may have copied the example into the table already.
    /// </summary>
    private void Put(string table, string row) =>
        Edit(table, lines => lines.Where(line => !line.StartsWith(row.Split(' ')[0] + " ")).Append(row));

    /// <summary>
    /// Reads the whole table before writing, because the callers' edits are lazy queries that run
    /// only while the file is being rewritten. A table that isn't in the copy throws instead of
    /// being created.
    /// </summary>
    private void Edit(string table, Func<IEnumerable<string>, IEnumerable<string>> edit)
    {
        var file = Path.Combine(folder, table + ".txt");
        File.WriteAllLines(file, edit(File.ReadAllLines(file)));
    }

    /// <summary>
    /// Checks anew on each call, so it sees the edits made so far. The random folder is cut from
    /// the reports, which makes them comparable, as in 'Music.txt: The song has ...'.
    /// </summary>
    private List<string> Find() =>
        [.. MasterCheck.Find(folder, content.Value.Texts, TableCheck.Assets, content.Value.Paths)
            .Select(static mistake => $"{Path.GetFileName(mistake.File)}: {mistake.Message}")];
}
