/*
 * Holds a button trigger down for one simulated second, releases it for another, and checks when
 * its action ran.
 */
namespace Tivane.Tests.Shop;

public sealed class LongPressTests : GameTest
{
    [Fact]
    public void A_held_button_repeats_its_action_faster_and_faster_until_it_is_released()
    {
        var (trigger, times) = (new SceneObject("Button", Scene).Add<ObservableLongPointerDownTrigger>(), new List<double>());
        Frames();
        var begin = Loop.Time.RealNow;
        trigger.OnLongPointerDown.Add(() => times.Add(Loop.Time.RealNow - begin));
        trigger.OnPointerDown(null!);
        Frames(200, seconds: 0.005);
        trigger.OnPointerUp(null!);
        Frames(200, seconds: 0.005);
        // Each pause is 0.8 times the one before: 0.2, 0.16, 0.128 and 0.102 seconds give these
        // sums. The 0.02 allows for frames of 0.005.
        foreach (var (time, expected) in times.Zip([0, 0.2, 0.36, 0.488, 0.59])) Assert.InRange(time, expected, expected + 0.02);
        // The button repeats at most 50 times per second, and not after it has been released.
        Assert.All(times.Zip(times.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 0.0199, 0.21));
        Assert.InRange(times[^1], 0.97, 1.01);
    }
}
