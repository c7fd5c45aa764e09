using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The present box: a list of presents that the player can take, and a history of those already taken.</summary>
public sealed class PresentBoxView : OverHomeView
{
    /// <summary>How many rows are created per frame. Those of the first frame already fill the visible part of the list.</summary>
    private const int RowsAtOnce = 30;

    private readonly List<PresentIcon> presentIconList = [];

    [FromScene] private SceneObject presentField = null!, historyField = null!, presentContainer = null!, historyContainer = null!, presentIsNothing = null!,
        historyIsNothing = null!;
    [FromScene] private Template presentIcon = null!, historyIcon = null!;
    [FromScene] private StandardButton receiveAllButton = null!, receiveAllExceptCardButton = null!;
    [FromScene] private VerticalElementsEjectManager ejectManager = null!;

    /// <summary>The presents that are in the box according to the server's last reply.</summary>
    private UserPresentList waiting = new();

    /// <summary>The step that fills the open tab.</summary>
    private Step? page;

    public enum TabType
    {
        Present = 0,
        History = 1,
    }

    private IEnumerable<PresentIcon> PresentIconListExceptCard => presentIconList.Where(static row => !row.IsCard);

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent) => Initialize(TabType.Present);

    private void OnClickTab(int tab)
    {
        page?.Stop();
        page = StartStep(Initialize((TabType)tab));
    }

    private IEnumerator Initialize(TabType tab)
    {
        Clear();
        return tab == TabType.Present ? GetPresents() : GetHistory();
    }

    private void Clear()
    {
        ejectManager.Clear();
        presentIconList.Clear();
        foreach (var part in (SceneObject[])[presentField, historyField, presentIsNothing, historyIsNothing]) part.Active = false;
        presentContainer.DestroyChildren();
        historyContainer.DestroyChildren();
        UpdateButtons();
    }

    private IEnumerator GetPresents()
    {
        yield return APIService.Instance.SendAsync("present/collect", new PresentBoxStruct(), box => waiting = box.PresentList);
        presentField.Active = true;
        presentIsNothing.Active = waiting.Count == 0;
        using var input = InputService.Instance.ScopeLock();
        foreach (var present in waiting.ListData)
        {
            presentIconList.Add(presentIcon.Create<PresentIcon>(presentContainer, row => row.SetUp(present, OnClickReceive)));
            if (presentIconList.Count % RowsAtOnce == 0) yield return null;
        }
        UpdateButtons();
    }

    private void UpdateButtons()
    {
        receiveAllButton.Interactable = presentIconList.Count > 0;
        receiveAllExceptCardButton.Interactable = PresentIconListExceptCard.Any();
    }

    private IEnumerator GetHistory()
    {
        PresentHistoryStruct reply = new();
        yield return APIService.Instance.SendAsync("present/collecthistory", new PresentHistoryStruct(), history => reply = history);
        historyField.Active = true;
        historyIsNothing.Active = reply.PresentHistoryList.Count == 0;
        for (var i = 0; i < reply.PresentHistoryList.Count; i++)
        {
            var taken = reply.PresentHistoryList.ListData[i];
            historyIcon.Create<PresentBoxHistoryIcon>(historyContainer, row => row.SetUp(taken));
            if ((i + 1) % RowsAtOnce == 0) yield return null;
        }
    }

    private void OnClickReceive(PresentIcon row) => StartStep(Receive(PresentReceiveType.Select, [row]));

    private void OnClickReceiveAllButton() => StartStep(Receive(PresentReceiveType.All, [.. presentIconList]));

    private void OnClickReceiveAllExceptCardButton() => StartStep(Receive(PresentReceiveType.AllExceptCard, [.. PresentIconListExceptCard]));

    private IEnumerator Receive(PresentReceiveType type, List<PresentIcon> sent)
    {
        using var input = InputService.Instance.ScopeLock();
        PresentReceiveStruct reply = new();
        yield return APIService.Instance.SendAsync("present/receive", new PresentReceiveStruct(type, sent.ConvertAll(static row => row.Present.PresentBoxId)),
            received => reply = received);
        if (type == PresentReceiveType.Select) sent[0].DisableReceiving();
        waiting = reply.PresentList;
        if (reply.ReceivePresentList.Count == 0)
        {
            // An earlier request has already taken the presents, but its reply was lost. Loads the list again.
            if (reply.StatusCode != StatusCode.OK || type == PresentReceiveType.Select && !reply.ExistsNotReceiveCard) OnClickTab((int)TabType.Present);
            else OpenItemCouldNotReceivePopup([]);
            yield break;
        }
        var left = waiting.ListData.Select(static present => present.PresentBoxId).ToHashSet();
        var taken = sent.FindAll(row => !left.Contains(row.Present.PresentBoxId));
        yield return ItemAcceptPopupView.Open(reply.ReceivePresentList.ListData, new()
        {
            // Drinks stay in the box while the player's stamina is full. If cards stay as well, the next pop-up explains both.
            BodyTextId = taken.Count < sent.Count && !reply.ExistsNotReceiveCard ? "PresentBox020" : "",
            OnClose = () =>
            {
                if (reply.ExistsNotReceiveCard) OpenItemCouldNotReceivePopup(taken);
                else Refresh(taken);
            },
        });
    }

    private void OpenItemCouldNotReceivePopup(List<PresentIcon> taken) =>
        ViewService.Instance.AddView(new CommonConfirmView.CloseContext
        {
            TitleTextId = "PresentBox012",
            BodyTextId = "PresentBox013",
            isDisplayBackground = true,
            OnClose = () => Refresh(taken),
        });

    private void Refresh(List<PresentIcon> taken)
    {
        // The list may have been loaded again while the pop-up was open. Rows that no longer exist are skipped.
        taken = taken.FindAll(presentIconList.Contains);
        if (taken.Count == 0) return;
        presentIconList.RemoveAll(taken.Contains);
        UpdateButtons();
        ejectManager.StampAndRemove(taken.ConvertAll(static row => row.Object), () => OnRefresh(taken.Count));
    }

    private void OnRefresh(int taken)
    {
        presentIsNothing.Active = waiting.Count == 0 && presentIconList.Count == 0;
        // Presents beyond the box's capacity have moved up, so the list has to be loaded again. After a single present it isn't, to keep the scroll
        // position.
        if (waiting.Count > presentIconList.Count && (taken > 1 || presentIconList.Count == 0)) OnClickTab((int)TabType.Present);
    }

    public sealed class Context : OverHomeContext;
}
