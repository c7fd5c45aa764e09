using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up in which the player selects one of the pictures stored on the device.</summary>
public sealed class ImagePickerView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private GridVerticalScrollRect grid = null!;

    /// <summary>Shown if there are no pictures on the device.</summary>
    [FromScene] private SceneObject empty = null!;

    private readonly Queue<ImagePickerCell> waiting = [];
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        var pictures = Game.Device.Pictures;
        var finding = Game.Jobs.Run(pictures.Find);
        yield return finding;
        var files = finding.Error is null ? finding.Result : [];
        empty.Active = files.Count == 0;
        grid.OnItemShown = (index, item) =>
        {
            var cell = item.Get<ImagePickerCell>()!;
            cell.Show(files[index], Pick);
            waiting.Enqueue(cell);
        };
        grid.CreateList(files);
        StartStep(LoadPictures(), resumable: true);
    }

    protected override void OnClose() => Close(context.OnCancelled);

    private void Pick(string path) => Close(() => context.OnPicked?.Invoke(path));

    /// <summary>Loads the pictures one after another, and only those of visible cells, as photos take long to load.</summary>
    private IEnumerator LoadPictures()
    {
        while (true)
        {
            yield return Wait.Until(() => waiting.Count > 0);
            if (waiting.Dequeue() is { IsWaiting: true, IsActive: true } cell) yield return cell.Load();
        }
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called with the path of the selected picture.</summary>
        public Action<string>? OnPicked;
        public Action? OnCancelled;
    }
}
