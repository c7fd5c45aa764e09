/*
 * Checks how the index of packs is written to bytes, read back, joined with another index and
 * refused when its entries contradict each other. Both tests send lists through ConvertToByte and
 * ConvertByByte, which also fills the lookups by cue and by file.
 */
namespace Tivane.Tests.Packs;

public sealed class PackIndexTests : GameTest
{
    [Fact]
    public void A_cue_belongs_to_the_first_cue_sheet_that_names_it()
    {
        // Sheet A/1.acb names y before A/2.acb does, and A/2.acb names z before B.acb does, so the
        // first one wins both within a pack and across packs. The list with "unused" has no sheet
        // at its position and adds no cue. The size of 1L << 40 fits only in 64 bits.
        var index = new VerdoIndex
        {
            Version = "1.0",
            List =
            [
                new()
                {
                    Name = "a",
                    FilePaths = ["A/1.acb", "A/2.acb"],
                    CueSheetNames = ["A/1.acb", "A/2.acb"],
                    CueNames = [["x", "y"], ["y", "z"]],
                    FileSize = 1L << 40,
                },
                new() { Name = "b", FilePaths = ["B.acb"], CueSheetNames = ["B.acb"], CueNames = [["z", "w"], ["unused"]] },
                new() { Name = "c", FilePaths = ["C.acb", "C.awb"], CueSheetNames = ["C.acb"] },
                new() { Name = "movie", FilePaths = ["M.usm"], CueSheetNames = [], CueNames = [] },
            ],
        };
        var read = VerdoIndex.ConvertByByte(VerdoIndex.ConvertToByte(index, false, "", "")!, false, "", "")!;
        Assert.Equivalent(index.List, read.List, strict: true);
        Assert.Equal(["x A/1.acb", "y A/1.acb", "z A/2.acb", "w B.acb"], read.CueIndex.Select(pair => $"{pair.Key} {pair.Value}"));
        Assert.Same(read.List[3], read.FileIndex["M.usm"]);

        var joined = new VerdoIndex();
        joined.JoinVerdoIndex(read);
        // An index that contains a cue of the same name again is refused as a whole.
        var other = new VerdoIndex { Version = "1.0", List = [new() { Name = "d", FilePaths = ["D.acb"], CueSheetNames = ["D.acb"], CueNames = [["x"]] }] };
        other.BuildIndex();
        Assert.Throws<ArgumentException>(() => joined.JoinVerdoIndex(other));
        // Pack d and file D.acb are new and only cue x collides, so unchanged counts show that
        // nothing of the refused index was added. The six files are two of a, one of b, two of c
        // and one movie.
        Assert.Equal(new { List = 4, Index = 4, FileIndex = 6 },
            new { List = joined.List.Length, Index = joined.Index.Count, FileIndex = joined.FileIndex.Count });
    }

    [Fact]
    public void A_pack_index_with_contradictory_entries_is_not_loaded()
    {
        // In turn: two packs of one name, one file in two packs, two cue sheets with only one list
        // of cues, and a list of cues that is null.
        VerdoIndex.Manifest[][] lists =
        [
            [new() { Name = "a" }, new() { Name = "a" }],
            [new() { Name = "a", FilePaths = ["x"] }, new() { Name = "b", FilePaths = ["x"] }],
            [new() { Name = "a", CueSheetNames = ["x", "y"], CueNames = [["1"]] }],
            [new() { Name = "a", CueSheetNames = ["x"], CueNames = [null!] }],
        ];
        foreach (var list in lists) Assert.Null(VerdoIndex.ConvertByByte(VerdoIndex.ConvertToByte(new() { List = list }, false, "", "")!, false, "", ""));
    }
}
