using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Sample of a typical pop-up, to be copied: lists the fan letters of the idols, on one tab those without an answer, on the other the answered ones.
/// </summary>
public sealed class LetterPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private TabGroup tabs = null!;
    [FromScene] private SceneObject rows = null!, empty = null!;
    [FromScene] private Template row = null!;
    private LetterList letters = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return APIHelper.SendOrFindCacheAsync("letter/collect", new LetterList(), list => letters = list);
        if (viewLoadEvent.GetContext<Context>() is { IsAnswered: true }) tabs.SelectedIndex = 1;
        Show();
    }

    private void Show()
    {
        var shown = letters.ListData.FindAll(letter => letter.IsAnswered == (tabs.SelectedIndex == 1));
        rows.DestroyChildren();
        foreach (var letter in shown) row.Create<LetterRow>(rows, row => row.Show(letter, OnAnswer));
        empty.Active = shown.Count == 0;
    }

    private void OnAnswer(LetterStruct letter) => APIService.Instance.Send("letter/answer", letter, _ => Show());

    public sealed class Context : TivaneViewContext
    {
        public bool IsAnswered;
    }
}
