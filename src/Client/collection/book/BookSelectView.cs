using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The bookshelf, from which two books open: the files of the idols, and the album of stills. It loads their data once and keeps it while it is open.
/// </summary>
public sealed class BookSelectView : OverHomeView
{
    /// <summary>The shelf with its books. Hidden while a book is open.</summary>
    [FromScene] private Animator bookObject = null!;
    [FromScene] private SceneObject idolFileNewIcon = null!, stillAlbumNewIcon = null!;

    /// <summary>Names of the animations that take a book out of the shelf.</summary>
    [FromScene] private string takeFileAnimationName = "TakeFile", takeAlbumAnimationName = "TakeAlbum";
    private BookTopStruct? bookTopStruct;
    private CharacterMstList? characterMstList;
    private CallbackIdolFileParameter? callbackIdolFileParameter;
    private CallbackStillParameter? callbackStillParameter;

    /// <summary>Whether the player has left the last opened book by its back button. The shelf is then shown again.</summary>
    public bool IsPushBackButton { get; set; }

    /// <summary>
    /// Stores the lists that the screen with the idols' files returns when it closes. They are passed to that screen when it opens again.
    /// </summary>
    public void SetCallbackIdolFileParameter(CallbackIdolFileParameter parameter) => callbackIdolFileParameter = parameter;

    /// <summary>Stores the lists that the album of stills returns when it closes. They are passed to the album when it opens again.</summary>
    public void SetCallbackStillParameter(CallbackStillParameter parameter) => callbackStillParameter = parameter;

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", new CharacterMstList(), list => characterMstList = list),
            APIService.Instance.SendAsync("book/collect", new BookTopStruct(), books => bookTopStruct = books));
        ShowNew();
    }

    /// <summary>Updates the marks for new entries. No reload is needed, because the books change the same records that this screen holds.</summary>
    private void ShowNew()
    {
        idolFileNewIcon.Active =
            bookTopStruct!.CardList.ListData.Exists(static card => card.IsNew) || bookTopStruct.VoiceList.ListData.Exists(static voice => voice.IsNew);
        stillAlbumNewIcon.Active = bookTopStruct.MainStillList.ListData.Concat(bookTopStruct.EventStillList.ListData).Any(static still => still.IsNew);
    }

    private void OnIdolFile()
    {
        if (bookTopStruct is not { } books || characterMstList is null) return;
        StartStep(Open<BookIdolFileView>(takeFileAnimationName, new BookIdolFileView.Context
        {
            ProfileList = callbackIdolFileParameter?.ProfileList ?? books.ProfileList.ListData,
            VoiceList = callbackIdolFileParameter?.VoiceList ?? books.VoiceList.ListData,
            CardList = callbackIdolFileParameter?.CardList ?? books.CardList.ListData,
            CharacterMstList = characterMstList,
            DisplayChangeAction = ChangeDisplay,
            CallbackAction = SetCallbackIdolFileParameter,
        }));
    }

    private void OnStillAlbum()
    {
        if (bookTopStruct is not { } books) return;
        StartStep(Open<BookStillAlbumView>(takeAlbumAnimationName, new BookStillAlbumView.Context
        {
            MainStillList = callbackStillParameter?.MainStillList ?? books.MainStillList.ListData,
            EventStillList = callbackStillParameter?.EventStillList ?? books.EventStillList.ListData,
            DisplayChangeAction = ChangeDisplay,
            CallbackAction = SetCallbackStillParameter,
        }));
    }

    /// <summary>Hides the shelf. Called while a book opens.</summary>
    private void ChangeDisplay() => bookObject.Object.Active = !bookObject.Object.Active;

    /// <summary>Opens a book and waits until the player has closed it.</summary>
    private IEnumerator Open<T>(string motion, TivaneViewContext book) where T : TivaneViewBase
    {
        using (InputService.Instance.ScopeLock())
        {
            yield return bookObject.PlayAndWait(motion);
            yield return ViewService.Instance.AddView(book);
        }
        while (ViewService.Instance.GetView<T>() is not null) yield return null;
        if (IsPushBackButton) bookObject.Object.Active = true;
        ShowNew();
    }

    public sealed class CallbackIdolFileParameter
    {
        public List<BookProfileStruct> ProfileList = [];
        public List<BookVoiceStruct> VoiceList = [];
        public List<BookCardStruct> CardList = [];
    }

    public sealed class CallbackStillParameter
    {
        public List<BookStillStruct> MainStillList = [];
        public List<BookStillStruct> EventStillList = [];
    }

    public sealed class Context : OverHomeContext;
}
