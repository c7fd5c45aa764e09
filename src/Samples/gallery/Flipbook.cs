namespace Tivane;

/// <summary>Shows one picture of a series. An animator changes <see cref="Page"/> and so plays the series like a film.</summary>
public sealed class Flipbook : Component
{
    private Sprite[] pages = [];

    /// <summary>Path of the pictures without their number and file extension. The numbers start at 0.</summary>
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
