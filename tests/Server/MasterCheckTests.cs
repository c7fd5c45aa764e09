/*
 * Checks that MasterCheck.Find reports mistakes in the server's text tables with the file, the
 * line and advice. The constructor fills a new temporary folder with small tables that fit
 * together, and Dispose deletes it. As xUnit creates an instance of the class for each test case,
 * a test may overwrite tables without spoiling another. The tests write faulty tables over the
 * good ones and compare what Find returns for the folder.
 */
using Tivane.SampleServer;

namespace Tivane.Tests.Server;

public sealed class MasterCheckTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("tivane-tables-").FullName;

    public MasterCheckTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "Players"));
        Write("Idol", "CharacterId | Kana | Birthday\n1 | あ | 05-05\n2 | い | 11-11");
        // The comment, the empty line and the empty cells have to pass as well, because the theory
        // first expects this folder to be without mistakes. The idols 1 and 2 must be rows of the
        // table above.
        Write("Offer", "# Jobs\n\nOfferId | Type | Idols | Story | Goods\n1 | Interview | 1 2 | |\n2 | Interview | | |");
        Write("Letter", "LetterId | CharacterId | Sender | Words\n1 | 2 | Mika | Hello");
        // The item table keeps its rows, so that goods like 105x20 in the cases below refer to
        // something that exists.
        foreach (var name in (string[])["Card", "Item"])
            File.Copy(Path.Combine(Desktop.ProgramFolders.Content, "Server", name + ".txt"), Path.Combine(folder, name + ".txt"));
        // Keeps only the header of the card table, because its rows refer to tables that don't exist here.
        File.WriteAllText(Path.Combine(folder, "Card.txt"),
            File.ReadAllText(Path.Combine(folder, "Card.txt")).Split('\n').First(static line => line.StartsWith("CardId")));
        Write("Players/rich", "Growth.Exp = 4");
    }

    [Theory]
    [InlineData("Idol", "CharacterId | Kanna\n1 | あ", "(1): Idol has no field 'Kanna'; did you mean 'Kana'?")]
    [InlineData("Idol", "CharacterId | Birthday\n1 | 05-05", "(1): There is no column for Kana; add it to all rows.")]
    [InlineData("Idol", "CharacterId | Kana | Birthday\n1 | あ | 05-05\n\n2 | い", "(4): There are 3 columns, but 2 values: CharacterId | Kana | Birthday.")]
    [InlineData("Idol", "Who sings\n// and who doesn't\nCharacterId | Kana | Birthday\n1 | あ | 05-05\n2 | い | 11-11",
        "(1): This is no row; comments begin with #.")]
    [InlineData("Idol", "CharacterId | Kana | Birthday\n2 | あ | 05-05\n2 | い | 11-11",
        "(3): There is a row '2' already, in line 2; give one of them another CharacterId.")]
    [InlineData("Offer", "OfferId | Type | Idols | Story | Goods\n1 | Intervue | 1 | |", "(2): Type: 'Intervue' is not what belongs here: one of ")]
    [InlineData("Offer", "OfferId | Type | Idols | Story | Goods\n1 | Interview | 1 3 | |",
        "(2): Idols: there is no '3' in Idol.txt; add it there, or name another.")]
    [InlineData("Letter", "LetterId | CharacterId | Sender | Words\n1 | 3 | Mika | Hello", "(2): CharacterId: there is no '3' in Idol.txt")]
    [InlineData("LoginBonusDay", "LoginBonusDayId | LoginBonusId | IsSpecial | Goods\n1 | 1 | false | 105x20 7x1\n2 | 1 | false | 101x5 1055x2000",
        "(3): Goods: there is no '1055' in Card.txt or Item.txt; add it there, or name another.")]
    [InlineData("LoginBonusDay", "LoginBonusDayId | LoginBonusId | IsSpecial | Goods\n1 | 1 | false | {\"105\": 2000}",
        "(2): Goods: '{\"105\":' doesn't say of what there is how much. Write it like 101x500.")]
    [InlineData("LiveDrop", "LiveDropId | Attribute | Rank | EventId | Item\n1 | None | S | | 105x0", "(2): Item: '105x0' doesn't say")]
    [InlineData("LiveDrop", "LiveDropId | Attribute | Rank | EventId | Item\n1 | None | S | | 1001x1", "(2): Item: there is no '1001' in Item.txt; add")]
    [InlineData("Announcement", "AnnouncementId | Type | Period | EventId\n1 | Event | 04-01..04-30 |\n2 | Event | 04-30..04-01 |",
        "(3): Period: '04-30..04-01' is no period.")]
    [InlineData("Announcement", "AnnouncementId | Type | Period | EventId\n1 | Event | 02-30..04 |", "(2): Period: '02-30..04' is no period.")]
    [InlineData("Leter", "LetterId\n", "(1): There is no class 'Leter' for these rows; did you mean 'Letter'?")]
    [InlineData("Players/rich", "Growth.Exp = 4\nGrowth.Xp = 1", "(2): Growth has no field 'Xp'; did you mean 'Exp'?")]
    public void A_mistake_in_a_table_is_reported_with_its_line_and_how_to_correct_it(string name, string text, string message)
    {
        // Shows that the mistake found below comes from the new text and not from the
        // constructor's tables.
        Assert.Empty(MasterCheck.Find(folder));
        Write(name, text);
        // Assert.Single also fails if one mistake causes a second message.
        Assert.StartsWith(Path.GetFullPath(Path.Combine(folder, name + ".txt")) + message, Assert.Single(MasterCheck.Find(folder)).ToString());
    }

    [Fact]
    public void All_mistakes_in_all_tables_are_reported_at_once()
    {
        Write("Idol", "CharacterId | Kana | Birthday\n1\n2");
        // Each row has two mistakes, a wrong type and the unknown idol 9, but only one is expected
        // per row.
        Write("Offer", "OfferId | Type | Idols | Story | Goods\n1 | 5x | 9 | |\n2 | 7x | 9 | |");
        Assert.Equal(["Idol.txt 2", "Idol.txt 3", "Offer.txt 2", "Offer.txt 3"],
            MasterCheck.Find(folder).Select(static mistake => $"{Path.GetFileName(mistake.File)} {mistake.Line}"));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Replaces the whole table if it exists; otherwise adds one, as for LoginBonusDay.
    /// </summary>
    private void Write(string name, string text) => File.WriteAllText(Path.Combine(folder, name + ".txt"), text);
}
