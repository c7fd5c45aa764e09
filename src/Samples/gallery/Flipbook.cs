namespace Tivane;

/// <summary>Shows one of a row of pictures, which an animator turns over.</summary>
public sealed class Flipbook : Component
{
    private Sprite[] pages = [];

    /// <summary>The path of its pictures up to their numbers, which begin at 0.</summary>
    [FromScene] public string Pictures { get; set; } = "";

    [FromScene] public int Count { get; set; }

    [FromScene]
    public float Page
    {
        get;
        set
        {
            field = value;
            if ((int)value < pages.Length) Get<Image>()!.Sprite = pages[(int)value];
        }
    }

    protected override void OnCreate()
    {
        pages = [.. Enumerable.Range(0, Count).Select(number => Game.Assets.Load<Sprite>($"{Pictures}{number}.png")!)];
        Page = Page;
    }
}
