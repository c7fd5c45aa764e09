namespace Tivane.Tests.Motion;

public sealed class EaseTests
{
    [Fact]
    public void Scripts_name_eases_or_give_their_numbers()
    {
        const string names = "notUsed linear easeOutQuad easeInQuad easeInOutQuad easeInCubic easeOutCubic easeInOutCubic easeInQuart easeOutQuart easeInOutQuart "
            + "easeInQuint easeOutQuint easeInOutQuint easeInSine easeOutSine easeInOutSine easeInExpo easeOutExpo easeInOutExpo easeInCirc easeOutCirc easeInOutCirc "
            + "easeInBounce easeOutBounce easeInOutBounce easeInBack easeOutBack easeInOutBack easeInElastic easeOutElastic easeInOutElastic "
            + "easeSpring easeShake punch once clamp pingPong animationCurve";
        Assert.Equal(Enumerable.Range(0, 39), names.Split(' ').Select(name => (int)Ease.Parse(name)));
        Assert.Equal(EaseType.easeOutBack, Ease.Parse("27"));
        Assert.All([null, "", "EaseInQuad", "easeInQuad,easeOutQuad", "2.5", "faster"], text => Assert.Equal(EaseType.linear, Ease.Parse(text)));
    }

    [Fact]
    public void Every_curve_leads_from_0_to_1_and_those_without_one_are_straight()
    {
        foreach (var type in Enum.GetValues<EaseType>().Append((EaseType)99).Append((EaseType)(-1)))
        {
            Assert.Equal((0, 1), (Ease.Value(type, 0), Ease.Value(type, 1)));
            Assert.Equal((0, 1), (Ease.Value(type, -0.5f), Ease.Value(type, 1.5f)));
            // No jump into the ends either.
            Assert.Equal(0, Ease.Value(type, 1e-5f), 0.01);
            Assert.Equal(1, Ease.Value(type, 1 - 1e-5f), 0.01);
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
    public void In_begins_as_its_name_says_out_is_its_mirror_and_in_out_both_halves(string name, double inAtQuarter)
    {
        float At(string way, float time) => Ease.Value(Ease.Parse($"ease{way}{name}"), time);
        Assert.Equal(inAtQuarter, At("In", 0.25f), 0.0001);
        for (var time = 0.05f; time < 1; time += 0.1f)
        {
            Assert.Equal(At("In", time), 1 - At("Out", 1 - time), 0.0001);
            Assert.Equal(At("In", time) / 2, At("InOut", time / 2), 0.0001);
            Assert.Equal(At("Out", time) / 2 + 0.5f, At("InOut", time / 2 + 0.5f), 0.0001);
        }
    }
}
