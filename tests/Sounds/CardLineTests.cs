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
            Assert.All(sheet.CueNames, cue => Assert.InRange(sheet.LengthOf(cue), 1000, 7000));
            if (card.Rarity != RarityType.UR) continue;
            // The animation of a card draw waits until the line of a UR card has been spoken, and shows its text on a single line. So the line must
            // be short.
            Assert.InRange(sheet.LengthOf(card.DrawnLine), 1000, 5000);
            Assert.InRange(master.TextOf("Line" + card.DrawnLine).Length, 1, 45);
        }
    }
}
