using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>
/// An idol's ratings from 0 to 5 for singing, dancing and so on, by which players can compare the idols. A row of the table of ratings.
/// </summary>
internal sealed class IdolRating
{
    public string CharacterId = "";
    public int Singing;
    public int Dancing;
    public int Energy;
    public int Calm;
    public int Mischief;
}

/// <summary>A row of the table of pictures in the album. A picture is unlocked by the story in which it is shown.</summary>
internal sealed class Still : INeedsTexts
{
    public string StillId = "";
    public string ScenarioId = "";

    IEnumerable<string> INeedsTexts.TextIds => ["StillTitle" + StillId];
}

/// <summary>Ids of the cards, voice lines and pictures that the player has already looked at in the books.</summary>
internal sealed class SeenInBooks
{
    public HashSet<string> Ids = [];

    /// <summary>
    /// Whether the books' content has been computed before, which first happens at login, for the menu's badge. What is unlocked by then isn't marked
    /// as new.
    /// </summary>
    public bool HasBegun;
}

/// <summary>The books on the bookshelf: the idols' profiles with their voice lines and cards, and the album of pictures.</summary>
internal sealed class Books : Area
{
    private HashSet<string> Forms => Of<CardBox>().Forms;

    [Path("book/collect")]
    public BookTopStruct Collect()
    {
        var voices = Master.Of<Idol>().SelectMany(VoicesOf).OrderByDescending(static voice => voice.IsUnlocked);
        // The pictures of an event aren't shown before it has begun.
        var stills = Master.Of<Still>()
            .Where(still => Master.Of<EventStory>().Find(still.ScenarioId) is not { } story || With<EventStories>().HasBegun(story))
            .ToLookup(still => Master.Of<Scenario>().Find(still.ScenarioId) is not null, Show);
        var books = new BookTopStruct
        {
            ProfileList = new() { ListData = [.. Master.Of<IdolRating>().Select(Show)] },
            VoiceList = new() { ListData = [.. voices] },
            CardList = new() { ListData = [.. Cards()] },
            MainStillList = new() { ListData = [.. stills[true]] },
            EventStillList = new() { ListData = [.. stills[false]] },
        };
        Of<SeenInBooks>().HasBegun = true;
        return books;
    }

    [Path("book/updatecard")]
    public BookCardDisplayUpdateStruct MarkSeen(BookCardDisplayUpdateStruct request)
    {
        MarkSeen(request.CardIdList);
        return request;
    }

    [Path("book/updatevoice")]
    public BookVoicePlayUpdateStruct MarkSeen(BookVoicePlayUpdateStruct request)
    {
        MarkSeen(request.VoiceIdList);
        return request;
    }

    [Path("book/updatestill")]
    public BookStillDisplayUpdateStruct MarkSeen(BookStillDisplayUpdateStruct request)
    {
        MarkSeen(request.StillIdList);
        return request;
    }

    [Notice(MenuType.Book)]
    public int CountNew() => FindNew().Count();

    /// <summary>Marks entries as seen. Locked ones are ignored, so that they are marked as new when they are unlocked.</summary>
    private void MarkSeen(List<string> ids) => Of<SeenInBooks>().Ids.UnionWith(FindNew().Where(ids.Contains).ToList());

    private IEnumerable<string> FindNew()
    {
        var books = Collect();
        return
        [
            .. from voice in books.VoiceList.ListData where voice.IsNew select voice.VoiceId,
            .. from card in books.CardList.ListData where card.IsNew select card.CardID,
            .. from still in books.MainStillList.ListData.Concat(books.EventStillList.ListData) where still.IsNew select still.StillId,
        ];
    }

    /// <summary>
    /// Whether the books mark an entry as new. When their content is computed for the first time, all open entries are stored as seen instead.
    /// </summary>
    private bool IsNew(string id, bool isOpen)
    {
        var seen = Of<SeenInBooks>();
        return isOpen && (seen.HasBegun ? !seen.Ids.Contains(id) : !seen.Ids.Add(id));
    }

    private static BookProfileStruct Show(IdolRating rating) => new()
    {
        CharacterId = rating.CharacterId,
        ViewpointList = new()
        {
            ListData =
            [
                new() { Viewpoint = "BookViewpoint001", Value = rating.Singing },
                new() { Viewpoint = "BookViewpoint002", Value = rating.Dancing },
                new() { Viewpoint = "BookViewpoint003", Value = rating.Energy },
                new() { Viewpoint = "BookViewpoint004", Value = rating.Calm },
                new() { Viewpoint = "BookViewpoint005", Value = rating.Mischief },
            ],
        },
    };

    /// <summary>Returns an idol's voice lines: first those that are unlocked by friendship levels, then those that belong to her cards.</summary>
    private IEnumerable<BookVoiceStruct> VoicesOf(Idol idol)
    {
        var (id, level) = (idol.CharacterId, With<Friendships>().LevelOf(idol.CharacterId));
        foreach (var line in Master.Of<IntimacyVoice>())
        {
            var cue = Voices.Cue(id, int.Parse(line.Line, CultureInfo.InvariantCulture));
            yield return Show(cue, id, "VoiceTitle" + line.Line, level >= line.Level, Master.TextOf("StoryLock005", line.Level));
        }
        foreach (var card in Master.Of<Card>().Where(card => card.CharacterId == id))
        {
            var title = "CardName" + card.CardId;
            var name = Master.TextOf(title);
            yield return Show(card.DrawnLine, id, title, Forms.Contains(card.CardId), Master.TextOf("BookLock001", name));
            if (card.EnhancedLine.Length > 0)
                yield return Show(card.EnhancedLine, id, title, Forms.Contains(card.EnhancedCardId), Master.TextOf("BookLock002", name));
        }
    }

    private BookVoiceStruct Show(string cue, string characterId, string title, bool isOpen, string condition) => new()
    {
        VoiceId = cue,
        CharacterId = characterId,
        Title = title,
        Text = "Line" + cue,
        IsUnlocked = isOpen,
        Description = isOpen ? "" : condition,
        IsNew = IsNew(cue, isOpen),
    };

    /// <summary>Returns all cards for the book, each in both of its forms.</summary>
    private IEnumerable<BookCardStruct> Cards() =>
        from card in Master.Of<Card>()
        from form in (string[])[card.CardId, card.EnhancedCardId]
        let isOpen = Forms.Contains(form)
        select new BookCardStruct
        {
            CardID = form,
            CardName = "CardName" + card.CardId,
            CharacterId = card.CharacterId,
            // The troupe, to which all idols belong.
            GroupId = "1",
            RarityId = ((int)card.Rarity + (form == card.CardId ? 0 : 1)).ToString(CultureInfo.InvariantCulture),
            Attribute = card.Attribute,
            DressId = form == card.CardId ? card.DressId : card.EnhancedDressId,
            IsUnlocked = isOpen,
            IsNew = IsNew(form, isOpen),
        };

    /// <summary>
    /// Returns the text that says which story unlocks a picture. A story of an event is named with its title, because other events also have a story
    /// with its number.
    /// </summary>
    private string LockTextOf(string scenarioId)
    {
        if (Master.Of<Scenario>().Find(scenarioId) is { } episode)
            return Master.TextOf("BookLock003", episode.PartNo, episode.ChapterNo, episode.ScenarioNo);
        var number = Master.TextOf("BookStillAlbum007", Master.Of<EventStory>()[scenarioId].ScenarioNo);
        return Master.TextOf("BookLock004", number, Master.TitleOf(scenarioId));
    }

    private BookStillStruct Show(Still still)
    {
        var isOpen = Of<ReadStories>().Ids.Contains(still.ScenarioId);
        return new()
        {
            StillId = still.StillId,
            Title = "StillTitle" + still.StillId,
            ScenarioId = still.ScenarioId,
            IsUnlocked = isOpen,
            Description = isOpen ? "" : LockTextOf(still.ScenarioId),
            IsNew = IsNew(still.StillId, isOpen),
        };
    }
}
