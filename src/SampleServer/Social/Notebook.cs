namespace Tivane.SampleServer;

/// <summary>What a player has done with the troupe's notebook.</summary>
internal sealed class NotebookUse
{
    /// <summary>He has opened it: the feed is also there while the game's content comes, and that is not yet reading it.</summary>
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
