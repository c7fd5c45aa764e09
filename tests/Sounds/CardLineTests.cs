using Tivane.SampleServer;

namespace Tivane.Tests.Sounds;

public sealed class CardLineTests
{
    [Fact]
    public void Each_card_has_a_cue_sheet_with_its_spoken_lines_and_no_line_is_too_long()
    {
        var master = new Master(Path.Combine(Desktop.ProgramFolders.Content, "Server"));
        foreach (var card in master.Of<Card>())
        {
            var path = PathHelper.CardVoiceCueSheetPath(card.CardId);
            var sheet = CueSheet.Read(path, File.ReadAllBytes(Path.Combine(BuiltContent.Packs, path)));
            Assert.Equal(card.EnhancedLine == "" ? [card.DrawnLine] : [card.DrawnLine, card.EnhancedLine], sheet.CueNames);
            Assert.All(sheet.CueNames, cue => AssertLength(cue, 7000));
            if (card.Rarity != RarityType.UR) continue;
            // The animation of a card draw waits until the line of a UR card has been spoken, and shows its text on a single line. So the line must
            // be short.
            AssertLength(card.DrawnLine, 5000);
            Assert.True(master.TextOf("Line" + card.DrawnLine).Length is > 0 and <= 45, Advice(card.DrawnLine, "has more than 45 letters"));

            void AssertLength(string cue, int most) =>
                Assert.True(sheet.LengthOf(cue) > 0 && sheet.LengthOf(cue) <= most, Advice(cue, $"is longer than {most} ms or empty"));
        }

        static string Advice(string cue, string mistake) => $"Line {cue[^4..]} of idol {cue[4]} {mistake}; change it in content/Lines/idols.lines.";
    }
}
