using Tivane.SampleServer;

namespace Tivane.Tests.Sounds;

public sealed class CardLineTests
{
    [Fact]
    public void Each_card_speaks_out_of_a_sheet_of_its_own_and_never_for_long()
    {
        var master = new Master(Path.Combine(Desktop.ProgramFolders.Content, "Server"));
        foreach (var card in master.Of<Card>())
        {
            var path = PathHelper.CardVoiceCueSheetPath(card.CardId);
            var sheet = CueSheet.Read(path, File.ReadAllBytes(Path.Combine(BuiltContent.Packs, path)));
            Assert.Equal(card.EnhancedLine == "" ? [card.DrawnLine] : [card.DrawnLine, card.EnhancedLine], sheet.CueNames);
            Assert.All(sheet.CueNames, cue => Assert.InRange(sheet.LengthOf(cue), 1000, 7000));
            if (card.Rarity != RarityType.UR) continue;
            // The show of a draw stands still while one is heard, and writes it into the dark, on one line.
            Assert.InRange(sheet.LengthOf(card.DrawnLine), 1000, 5000);
            Assert.InRange(master.TextOf("Line" + card.DrawnLine).Length, 1, 45);
        }
    }
}
