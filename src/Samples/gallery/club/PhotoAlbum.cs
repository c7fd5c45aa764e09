namespace Tivane;

/// <summary>A grid with twenty or a thousand photos. The selected photo is shown in a larger size.</summary>
public sealed class PhotoAlbum : Component
{
    private const int Pictures = 12, Few = 20, Many = 1000;

    /// <summary>The photos' numbers as texts. They are created in advance, so that scrolling allocates no memory.</summary>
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

    // In each group of twelve photos, every picture appears once. The next group shows them in another order.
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
