using System.Numerics;

namespace Tivane;

/// <summary>Endless row of idols. The idol in the middle is the largest.</summary>
public sealed class MemberRing : ScrollerBase
{
    /// <summary>Scale of the idols that are at least one place away from the middle.</summary>
    private const float SideScale = 0.8f;

    [FromScene] private Template? member;
    [FromScene] private string[] names = [];

    /// <summary>Shows the name of the idol in the middle.</summary>
    [FromScene] private IShowsText? plate;

    protected override Vector2 defaultAnchor => new(0.5f, 0);

    protected override Vector2 direction => Vector2.UnitX;

    protected override float contentPosition => Content.Position.X;

    protected override void OnStart()
    {
        for (var i = 0; i < names.Length; i++)
        {
            var index = i;
            var created = member!.Create(Content.Object);
            created.Find("Figure")!.Get<Image>()!.Sprite = Game.Assets.Load<Sprite>($"Tivane/Gallery/Member/{i + 1}.png");
            created.Get<StandardButton>()!.OnClick.Add(() => OnClickContent(index));
        }
        Initialize();
        ShowSizes();
        OnEndScroll();
    }

    protected override void OnScroll()
    {
        MoveCellsRound();
        ShowSizes();
    }

    protected override void OnEndScroll() => plate!.Text = names[selectedIndex];

    private void ShowSizes()
    {
        foreach (var cell in defaultContentList)
        {
            var away = MathF.Min(1, MathF.Abs(cell.Position.X + contentPosition) / contentSpace);
            cell.Scale = new(1 - (1 - SideScale) * away);
        }
    }
}
