/*
 * Checks small static helpers for enums, colours, numbers, tweens, layers and button clicks
 * against fixed values. Most of the tests call a helper directly and compare results, with
 * borderline input next to ordinary input. The tests of tweens, layers and clicks build scene
 * objects first, and those of tweens and clicks also advance frames, because their outcome depends
 * on game time.
 */
using System.Numerics;

namespace Tivane.Tests.Framework;

public sealed class HelperTests : GameTest
{
    [Fact]
    public void Enum_values_are_read_by_name_and_by_number()
    {
        Assert.Equal([BinaryType.QirPc, BinaryType.GooglePlay, BinaryType.AppStore], EnumHelper.GetValues<BinaryType>());
        // GetValue knows exact names: a wrong case or a number gives the default value. Parse,
        // below, also takes numbers and turns empty and null into the default, but throws on an
        // unknown name.
        Assert.Equal([DifficultyType.Hard, default, default], new[] { "Hard", "hard", "3" }.Select(EnumHelper.GetValue<DifficultyType>));
        Assert.Equal([DifficultyType.Hard, DifficultyType.Hard, default, default],
            new[] { "Hard", "3", "", null }.Select(EnumHelper.Parse<DifficultyType>));
        Assert.Throws<ArgumentException>(() => EnumHelper.Parse<DifficultyType>("hard"));
    }

    [Fact]
    public void Colour_helpers_convert_bytes_and_return_the_colours_of_game_categories()
    {
        Assert.Equal(new Color(1, 152 / 255f, 90 / 255f), ColorHelper.GetColor(ColorHelper.GetGachaColor(GachaCategory.Rare), 255));
        // An alpha of 256 is not clamped to opaque but comes out as 0.
        Assert.Equal(0, ColorHelper.GetColor(0xFFFFFF, 256).A);
        Assert.Equal(0xFF6673, ColorHelper.GetDifficultyColor(DifficultyType.Hard));
        Assert.Equal(0xC67935, ColorHelper.GetRankingColor(3));
        Assert.Equal(0xAFAFAF, ColorHelper.GetCharacterKeyColor("10"));
    }

    /// <summary>
    /// 9,999,995 is the treacherous case: its decimal logarithm, about 6.99999978, rounds to 7 in
    /// single precision, which would lead to 8 digits instead of 7.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(9, 1)]
    [InlineData(10, 2)]
    [InlineData(9_999_995, 7)]
    [InlineData(int.MaxValue, 10)]
    public void The_digits_of_a_number_are_counted_exactly(int number, int expected) => Assert.Equal(expected, MathHelper.GetDecimalDigit(number));

    [Fact]
    public void Math_helpers_return_percentages_curve_points_and_random_successes()
    {
        // The arguments are minimum, maximum and value. 150 of 0 to 100 is clamped to 100, an
        // empty span gives 0 instead of a division by zero, 1 lies below 5 and gives 0, and a
        // third becomes 33.
        Assert.Equal([100, 0, 0, 33], new[] { (0, 100, 150), (10, 10, 10), (5, 10, 1), (0, 3, 1) }
            .Select(span => MathHelper.GetPercentage(span.Item1, span.Item2, span.Item3)));
        // The second argument is the control point, the third the end. Halfway the curve is at
        // 0.25 * 2 + 0.5 * 6 + 0.25 * 4 = 4.5.
        Assert.Equal([2, 4.5f, 4], new[] { 0, 0.5f, 1 }.Select(time => MathHelper.GetBezier(2, 6, 4, time)));
        Assert.Equal([0, 1000], new[] { -1, 99 }.Select(Successes));
        // A rate of 0 still succeeds about once in 100 draws, so a rate of p stands for p + 1
        // percent: 49 gives about 500 of 1000, 99 gives all and -1 none. The ranges leave room for
        // chance.
        Assert.InRange(Successes(0), 1, 30);
        Assert.InRange(Successes(49), 400, 600);

        static int Successes(int percent) => Enumerable.Range(0, 1000).Count(_ => MathHelper.IsAuthenticityFromRate(percent));
    }

    [Fact]
    public void A_tween_can_be_finished_early_by_its_id()
    {
        var target = new SceneObject("Target", Scene).Transform;
        var completed = 0;
        var tween = Game.Tweens.Create().Resize(target, new Vector2(10, 10), 5).setInitTime(2).OnComplete(() => completed++);
        Frames();
        TweenHelper.CansecAndLastUpdate(tween.Id);
        // Finishing the same tween twice must not run its completion action a second time.
        TweenHelper.CansecAndLastUpdate(tween.Id);
        Assert.Equal(new { Size = new Vector2(10, 10), Completed = 1, IsRunning = false }, new { target.Size, Completed = completed, tween.IsRunning });
    }

    [Fact]
    public void Setting_the_layer_of_an_object_also_changes_all_objects_below()
    {
        var root = new SceneObject("Root", Scene);
        // The object is inactive and two levels below the root, so the layer has to pass through
        // Middle and reach hidden objects too.
        var hidden = new SceneObject("Hidden", new SceneObject("Middle", root), active: false);
        LayerHelper.SetLayerChild(root.Transform, 7);
        Assert.Equal(new { RootLayer = 7, HiddenLayer = 7 }, new { RootLayer = root.Layer, HiddenLayer = hidden.Layer });
    }

    [Fact]
    public void Guarded_clicks_ignore_a_click_too_soon_after_the_last_one()
    {
        var button = new SceneObject("Button", Scene).Add<Button>();
        var clicks = new Clicks();
        var subscription = ObservableHelper.OnClickAsObservableWithCheck(button).Subscribe(clicks);
        // The clicks come at 0, 0.3, 0.6 and 1.2 seconds. The one at 0.3 is ignored; the one at
        // 0.6 counts, because the pause is measured from the last accepted click and not from the
        // ignored one.
        foreach (var seconds in new[] { 0, 0.3, 0.3, 0.6 })
        {
            Frames(1, seconds);
            button.Press();
        }
        // The press after this comes late enough to count, so the total of 3 shows that disposing
        // ends the subscription.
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
