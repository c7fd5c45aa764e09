/*
 * Checks how Ease turns text into an EaseType and how it maps a time from 0 to 1 to progress. The
 * tests call only Ease.Parse and Ease.Value and share no state. One test covers parsing, one the
 * ends of the range for all types, and one the shape of the curve families, where the out and
 * in-out curves are derived from the in curve.
 */
namespace Tivane.Tests.Motion;

public sealed class EaseTests
{
    [Fact]
    public void Eases_are_parsed_by_name_or_number_and_unknown_ones_are_linear()
    {
        const string names = "notUsed linear easeOutQuad easeInQuad easeInOutQuad easeInCubic easeOutCubic easeInOutCubic easeInQuart easeOutQuart easeInOutQuart "
            + "easeInQuint easeOutQuint easeInOutQuint easeInSine easeOutSine easeInOutSine easeInExpo easeOutExpo easeInOutExpo easeInCirc easeOutCirc easeInOutCirc "
            + "easeInBounce easeOutBounce easeInOutBounce easeInBack easeOutBack easeInOutBack easeInElastic easeOutElastic easeInOutElastic "
            + "easeSpring easeShake punch once clamp pingPong animationCurve";
        // Position in the list is the number of the type, so order matters: easeOutQuad is 2 and
        // easeInQuad is 3, while the later families start with the in curve.
        Assert.Equal(Enumerable.Range(0, 39), names.Split(' ').Select(name => (int)Ease.Parse(name)));
        Assert.Equal(EaseType.easeOutBack, Ease.Parse("27"));
        // Names are case-sensitive, and a comma list, which Enum.Parse would combine into one
        // value, counts as unknown.
        Assert.All([null, "", "EaseInQuad", "easeInQuad,easeOutQuad", "2.5", "faster"], text => Assert.Equal(EaseType.linear, Ease.Parse(text)));
    }

    [Fact]
    public void Every_ease_leads_from_0_to_1_and_types_without_a_curve_are_linear()
    {
        foreach (var type in Enum.GetValues<EaseType>().Append((EaseType)99).Append((EaseType)(-1)))
        {
            Assert.Equal(new { Start = 0f, End = 1f }, new { Start = Ease.Value(type, 0), End = Ease.Value(type, 1) });
            Assert.Equal(new { BeforeStart = 0f, AfterEnd = 1f }, new { BeforeStart = Ease.Value(type, -0.5f), AfterEnd = Ease.Value(type, 1.5f) });
            // The curve must not jump at its ends either.
            Assert.Equal(0, Ease.Value(type, 1e-5f), 0.01);
            Assert.Equal(1, Ease.Value(type, 1 - 1e-5f), 0.01);
            // Types 0, 1, 35 to 38, 99 and -1 must return the time itself; 2 to 34 must bend it.
            if ((int)type is < 2 or > 34) Assert.Equal(0.3f, Ease.Value(type, 0.3f));
            else Assert.NotEqual(0.3f, Ease.Value(type, 0.3f), 0.001);
        }
    }

    [Theory]
    [InlineData("Quad", 0.0625)]
    [InlineData("Cubic", 0.015625)]
    [InlineData("Quart", 0.00390625)]
    [InlineData("Quint", 0.0009765625)]
    [InlineData("Sine", 0.0761204675)]
    [InlineData("Expo", 0.00455)]
    [InlineData("Circ", 0.0317541634)]
    [InlineData("Bounce", 0.02734375)]
    [InlineData("Back", -0.0641365625)]
    [InlineData("Elastic", -0.00552)]
    public void Each_ease_in_curve_has_its_shape_and_the_out_and_in_out_curves_mirror_it(string name, double inAtQuarter)
    {
        float At(string way, float time) => Ease.Value(Ease.Parse($"ease{way}{name}"), time);
        Assert.Equal(inAtQuarter, At("In", 0.25f), 0.0001);
        for (var time = 0.05f; time < 1; time += 0.1f)
        {
            // Quad at 0.25: In is 0.0625, so Out at 0.75 is 0.9375 and InOut at 0.125 is 0.03125.
            Assert.Equal(At("In", time), 1 - At("Out", 1 - time), 0.0001);
            Assert.Equal(At("In", time) / 2, At("InOut", time / 2), 0.0001);
            Assert.Equal(At("Out", time) / 2 + 0.5f, At("InOut", time / 2 + 0.5f), 0.0001);
        }
    }
}
