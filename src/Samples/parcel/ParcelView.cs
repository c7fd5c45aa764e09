using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Sample of a screen that opens over the home screen, kept small so that it can be copied. The player can open a parcel with a present each day.
/// </summary>
public sealed class ParcelView : OverHomeView
{
    [FromScene] private Animator parcel = null!;
    [FromScene] private StandardText words = null!;
    [FromScene] private StandardButton openButton = null!;

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent) => APIService.Instance.SendAsync("parcel/collect", new ParcelStruct(), Show);

    private void Show(ParcelStruct today)
    {
        words.SetTextId(today.IsOpened ? "Parcel003" : "Parcel002");
        openButton.Interactable = !today.IsOpened;
        parcel.SetBool("IsOpened", today.IsOpened);
    }

    private void OnOpen() => StartStep(Open());

    private IEnumerator Open()
    {
        using var input = InputService.Instance.ScopeLock();
        ParcelStruct today = new();
        yield return APIService.Instance.SendAsync("parcel/open", today, reply => today = reply);
        yield return parcel.PlayAndWait("Open");
        Show(today);
        yield return ItemAcceptPopupView.Open(today.Goods.ListData);
    }

    public sealed class Context : OverHomeContext;
}
