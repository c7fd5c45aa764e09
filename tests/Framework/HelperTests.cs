using System.Numerics;

namespace Tivane.Tests.Framework;

public sealed class HelperTests : GameTest
{
    [Fact]
    public void Enumerations_are_read_by_name_and_by_number()
    {
        Assert.Equal([BinaryType.QirPc, BinaryType.GooglePlay, BinaryType.AppStore], EnumHelper.GetValues<BinaryType>());
        Assert.Equal([DifficultyType.Hard, default, default], new[] { "Hard", "hard", "3" }.Select(EnumHelper.GetValue<DifficultyType>));
        Assert.Equal([DifficultyType.Hard, DifficultyType.Hard, default, default],
            new[] { "Hard", "3", "", null }.Select(EnumHelper.Parse<DifficultyType>));
        Assert.Throws<ArgumentException>(() => EnumHelper.Parse<DifficultyType>("hard"));
    }

    [Fact]
    public void Colours_are_made_of_bytes()
    {
        Assert.Equal(new Color(1, 152 / 255f, 90 / 255f), ColorHelper.GetColor(ColorHelper.GetGachaColor(GachaCategory.Rare), 255));
        Assert.Equal(0, ColorHelper.GetColor(0xFFFFFF, 256).A);
        Assert.Equal((0xFF6673, 0xC67935, 0xAFAFAF),
            (ColorHelper.GetDifficultyColor(DifficultyType.Hard), ColorHelper.GetRankingColor(3), ColorHelper.GetCharacterKeyColor("10")));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(9_999_995, 7)]
    [InlineData(int.MaxValue, 10)]
    public void Digits_are_counted_exactly(int number, int expected) => Assert.Equal(expected, MathHelper.GetDecimalDigit(number));

    [Fact]
    public void Shares_curves_and_chances()
    {
        Assert.Equal([100, 0, 0, 33], new[] { (0, 100, 150), (10, 10, 10), (5, 10, 1), (0, 3, 1) }
            .Select(span => MathHelper.GetPercentage(span.Item1, span.Item2, span.Item3)));
        Assert.Equal([2, 4.5f, 4], new[] { 0, 0.5f, 1 }.Select(time => MathHelper.GetBezier(2, 6, 4, time)));
        Assert.Equal([0, 1000], new[] { -1, 99 }.Select(Successes));
        Assert.InRange(Successes(0), 1, 30);
        Assert.InRange(Successes(49), 400, 600);

        static int Successes(int percent) => Enumerable.Range(0, 1000).Count(_ => MathHelper.IsAuthenticityFromRate(percent));
    }

    [Fact]
    public void A_tween_is_brought_to_its_end_by_its_id()
    {
        var target = new SceneObject("Target", Scene).Transform;
        var completed = 0;
        var tween = Game.Tweens.Create().Resize(target, new Vector2(10, 10), 5).setInitTime(2).OnComplete(() => completed++);
        Frames();
        TweenHelper.CansecAndLastUpdate(tween.Id);
        TweenHelper.CansecAndLastUpdate(tween.Id);
        Assert.Equal((new Vector2(10, 10), 1, false), (target.Size, completed, tween.IsRunning));
    }

    [Fact]
    public void A_layer_is_given_to_everything_below()
    {
        var root = new SceneObject("Root", Scene);
        var hidden = new SceneObject("Hidden", new SceneObject("Middle", root), active: false);
        LayerHelper.SetLayerChild(root.Transform, 7);
        Assert.Equal((7, 7), (root.Layer, hidden.Layer));
    }

    [Fact]
    public void Guarded_clicks_leave_out_what_follows_too_soon()
    {
        var button = new SceneObject("Button", Scene).Add<Button>();
        var clicks = new Clicks();
        var subscription = ObservableHelper.OnClickAsObservableWithCheck(button).Subscribe(clicks);
        foreach (var seconds in new[] { 0, 0.3, 0.3, 0.6 })
        {
            Frames(1, seconds);
            button.Press();
        }
        subscription.Dispose();
        Frames(1, 1);
        button.Press();
        Assert.Equal(3, clicks.Count);
    }

    private sealed class Clicks : IObserver<Button>
    {
        public int Count { get; private set; }

        public void OnNext(Button value) => Count++;
        public void OnCompleted() { }
        public void OnError(Exception error) { }
    }
}
