namespace Tivane.SampleServer;

/// <summary>What the player has opened on the laptop in the game, which the code calls notebook.</summary>
internal sealed class NotebookUse
{
    /// <summary>
    /// Whether the player has opened the notebook. Before that, the feed is only shown while the game downloads its content, which doesn't count as
    /// reading it.
    /// </summary>
    public bool IsOpened;
    public bool HasReadFeed;
}

internal sealed class Notebook : Area
{
    [Path("notepc/collect")]
    public NotePcStruct Collect()
    {
        Of<NotebookUse>().IsOpened = true;
        return Marks();
    }

    [Notice(MenuType.NotePc)]
    public int Count()
    {
        var marks = Marks();
        return ((bool[])[marks.IsNewRadio, marks.IsNewJukebox, marks.IsNewSns]).Count(static isNew => isNew);
    }

    private NotePcStruct Marks() => new()
    {
        IsNewRadio = With<Radio>().Collect().Radio.IsNew,
        IsNewJukebox = With<Jukebox>().Collect().MusicList.ListData.Exists(static music => music.IsNew),
        IsNewSns = !Of<NotebookUse>().HasReadFeed,
    };
}
