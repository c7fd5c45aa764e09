namespace Tivane;

/// <summary>A grid of twenty or of a thousand photos, and a closer look at one of them.</summary>
public sealed class PhotoAlbum : Component
{
    private const int Pictures = 12, Few = 20, Many = 1000;

    /// <summary>Made once, so that scrolling leaves nothing behind.</summary>
    private readonly string[] numbers = [.. Enumerable.Range(1, Many).Select(number => $"{number}")];

    private readonly Sprite[] pictures =
        [.. Enumerable.Range(1, Pictures).Select(number => Game.Assets.Load<Sprite>($"Tivane/Common/Image/Jacket/{number}.png"))];

    [FromScene] private GridVerticalScrollRect? grid;
    [FromScene] private IShowsText? sum;
    [FromScene] private Image? shown;
    [FromScene] private IShowsText? number;

    protected override void OnStart()
    {
        grid!.OnItemShown = (index, cell) => cell.Get<AlbumPhoto>()!.Show(index, PictureOf(index), numbers[index]);
        Fill(Many);
        Look(0);
    }

    // A photo is taken in every song once, and then again in another order.
    private Sprite PictureOf(int index) => pictures[(index * 5 + index / Pictures) % Pictures];

    private void OnSize(int size) => Fill(size == 0 ? Few : Many);

    private void Fill(int photos)
    {
        grid!.CreateList(new object[photos]);
        sum!.Text = $"of {photos:N0}";
        foreach (var cell in grid.ScrollRect.Content.Object.Children) cell.Get<StandardButton>()!.OnClick.Add(() => Look(cell.Get<AlbumPhoto>()!.Index));
    }

    private void Look(int index)
    {
        shown!.Sprite = PictureOf(index);
        number!.Text = $"Photo {numbers[index]}";
    }
}
