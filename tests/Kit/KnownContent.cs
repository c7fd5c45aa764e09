using Tivane.SampleServer;

namespace Tivane.Tests;

/// <summary>
/// The prices, rewards, names and texts that tests expect. The servers of tests use them in place of the game's own, so that those can change without
/// breaking tests. The tables in <c>tests/Kit/Content</c> contain only the columns that matter; everything else is as in the game.
/// </summary>
internal static class KnownContent
{
    private static string Folder => Path.Combine(AppContext.BaseDirectory, "../../../../tests/Kit/Content");

    public static Master Read()
    {
        var master = new Master(Path.Combine(Desktop.ProgramFolders.Content, "Server"));
        Use(master);
        return master;
    }

    public static void Use(Master master)
    {
        Change(master.Of<ShopGoods>());
        Change(master.Of<MedalGoods>());
        Change(master.Of<LotteryDraw>());
        Change(master.Of<LoginBonusDay>());
        Change(master.Of<Mission>());
        Change(master.Of<PlaymusicMission>());
        Change(master.Of<LiveDrop>());
        Change(master.Of<Playmusic>());
        Change(master.Of<Music>());
        Change(master.Of<Item>());
        Change(master.Of<OtherPlayer>());
        Change(master.Of<Scenario>());
        // New players get three of each N card. A new N card would change how many cards they have, so here it belongs to the next rarity.
        var plain = Rows<Card>().Rows;
        foreach (var card in master.Of<Card>())
            if (card.Rarity == RarityType.N && !plain.ContainsKey(card.CardId)) card.Rarity = RarityType.R;
        foreach (var text in File.ReadLines(Path.Combine(Folder, "Texts.txt")).Select(static line => line.Split(' ', 2)))
            if (master.Texts.Ids.IndexOf(text[0]) is >= 0 and var place) master.Texts.Values[place] = text[1].Replace("\\n", "\n");
    }

    private static void Change<T>(Table<T> rows) where T : class, new()
    {
        var known = Rows<T>();
        foreach (var (id, row) in known.Rows)
            foreach (var column in known.Columns)
                if (rows.Find(id) is { } changed) column!.SetValue(changed, column.GetValue(row.Value));
    }

    private static TableText Rows<T>() => new(typeof(T), Path.Combine(Folder, typeof(T).Name + ".txt"));
}
