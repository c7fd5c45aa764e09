using System.Numerics;

namespace Tivane;

/// <summary>The idols in a ring without an end. The one in front is the largest and jumps when she gets there.</summary>
public sealed class MemberRing : ScrollerBase
{
    /// <summary>How large those are that stand a place or more away.</summary>
    private const float Aside = 0.8f;

    [FromScene] private Template? member;
    [FromScene] private string[] names = [];

    /// <summary>Shows the name of the one in front.</summary>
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
            cell.Scale = new(1 - (1 - Aside) * away);
        }
    }
}
