using Tivane.SampleServer;

namespace Tivane.Tests.Sounds;

public sealed class CardLineTests
{
    private readonly string artifacts = Path.Combine(AppContext.BaseDirectory, "../../..");

    [Fact]
    public void Each_card_speaks_out_of_a_sheet_of_its_own_and_never_for_long()
    {
        foreach (var card in new Master(Path.Combine(artifacts, "content/Server")).Of<Card>())
        {
            var path = PathHelper.CardVoiceCueSheetPath(card.CardId);
            var sheet = CueSheet.Read(path, File.ReadAllBytes(Path.Combine(artifacts, "packs", path)));
            Assert.Equal(card.EnhancedLine == "" ? [card.DrawnLine] : [card.DrawnLine, card.EnhancedLine], sheet.CueNames);
            Assert.All(sheet.CueNames, cue => Assert.InRange(sheet.LengthOf(cue), 1000, 7000));
            // The show of a draw stands still while one is heard.
            if (card.Rarity == RarityType.UR) Assert.InRange(sheet.LengthOf(card.DrawnLine), 1000, 5500);
        }
    }
}
