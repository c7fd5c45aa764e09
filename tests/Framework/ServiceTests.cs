/*
 * Checks the life cycle of services and singletons, the start of Bootstrap with its kernel, and
 * helpers for steps, collections and the platform. The private classes at the end are minimal
 * services and kernels that the tests add to scene objects. Initialisation runs as steps over
 * frames, so the tests advance frames one by one and check the state between them. Waiting depends
 * on Plain and on a flag, which makes the order of initialisation visible.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane.Tests.Framework;

public sealed class ServiceTests : GameTest
{
    [Fact]
    public void The_newest_service_of_a_type_is_found_until_a_service_of_this_type_is_destroyed()
    {
        Assert.Null(Waiting.Instance);
        Assert.False(Waiting.IsValid);
        var first = new SceneObject("First", Scene).Add<Waiting>();
        Assert.Same(first, Waiting.Instance);
        var second = new SceneObject("Second", Scene).Add<Waiting>();
        Assert.Same(second, Waiting.GetInstance());
        first.Object.Destroy();
        Frames();
        // The shared instance is cleared although the second service, the newest, still exists. It
        // becomes valid again when a third one is added.
        Assert.False(Waiting.IsValid);
        Assert.Equal(1, first.Finalized);
        new SceneObject("Third", Scene).Add<Waiting>();
        Assert.True(Waiting.IsValid);
    }

    [Fact]
    public void Services_initialise_concurrently_and_can_wait_for_each_other()
    {
        var waiting = new SceneObject("Waiting", Scene).Add<Waiting>();
        var plain = new SceneObject("Plain", Scene).Add<Plain>();
        Assert.False(plain.IsInitialized);
        Frames();
        Assert.True(plain.IsInitialized);
        Assert.False(waiting.IsInitialized);
        Frames(2);
        // Plain has been ready for some frames, so the flag is all that still holds Waiting back.
        Assert.False(waiting.IsInitialized);
        waiting.IsReady = true;
        Frames();
        Assert.True(waiting.IsInitialized);
    }

    [Fact]
    public void The_bootstrap_is_initialised_when_the_setup_of_its_kernel_has_ended()
    {
        var alone = new SceneObject("Alone", Scene).Add<Bootstrap>();
        Frames();
        Assert.True(alone.IsInitialized);
        // A bootstrap without a kernel initialises within one frame and returns null for the
        // kernel.
        Assert.Null(alone.GetKernel<TestKernel>());

        // The object starts inactive so that the private kernel field can be set before Bootstrap
        // begins to initialise.
        var home = new SceneObject("Bootstrap", Scene, active: false);
        var kernel = home.Add<TestKernel>();
        // The test adds just the kernel, yet a Bootstrap must be found, so adding a kernel has to
        // bring one along.
        var bootstrap = home.Get<Bootstrap>();
        Assert.NotNull(bootstrap);
        typeof(Bootstrap).GetField("kernel", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(bootstrap, kernel);
        home.Active = true;
        Frames();
        // The setup of TestKernel yields once, so the bootstrap needs one frame more than the one
        // without a kernel.
        Assert.False(bootstrap.IsInitialized);
        Frames();
        Assert.True(bootstrap.IsInitialized);
        Assert.Same(kernel, bootstrap.GetKernel<TestKernel>());
        // Asking for a kernel of another type throws instead of returning null.
        Assert.Throws<InvalidCastException>(() => bootstrap.GetKernel<OtherKernel>());
    }

    /// <summary>
    /// The build number counts days since the start of 2000 and the revision counts steps of two
    /// seconds: 1 and 1 give January 2nd, 00:00:02.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "2000-01-01 00:00:00")]
    [InlineData(1, 1, "2000-01-02 00:00:02")]
    public void The_build_date_is_calculated_from_the_version_number(int build, int revision, string expected)
    {
        Assert.Equal(expected, Bootstrap.GetBuildDateTime(new Version(1, 0, build, revision)).ToString("yyyy-MM-dd HH:mm:ss"));
        Assert.InRange(Bootstrap.GetBuildDateTime(typeof(Desktop.MainLoop).Assembly.GetName().Version!), new DateTime(2026, 1, 1), DateTime.Now.AddDays(1));
    }

    [Fact]
    public void Singletons_without_a_component_are_created_on_demand_and_end_with_the_game()
    {
        var first = Purse.Instance;
        Assert.Same(first, Purse.Instance);
        Purse.DestroyInstance();
        var second = Purse.Instance;
        Assert.NotSame(first, second);
        Kill();
        // The end of the game drops the instance, so its state cannot leak into the next game.
        Assert.NotSame(second, Purse.Instance);
    }

    [Fact]
    public void The_end_action_of_a_step_runs_at_its_end_but_not_if_its_host_is_destroyed_before()
    {
        var ended = 0;
        static IEnumerator TwoFrames()
        {
            yield return null;
            yield return null;
        }
        var host = new SceneObject("Host", Scene).Add<Plain>();
        CoroutineHelper.StartCoroutineOnEndAction(host, TwoFrames(), () => ended++);
        // A missing end action is allowed and must not disturb the step.
        CoroutineHelper.StartCoroutineOnEndAction(host, TwoFrames(), null);
        Frames(2);
        Assert.Equal(1, ended);
        CoroutineHelper.StartCoroutineOnEndAction(host, TwoFrames(), () => ended++);
        // After this frame the step has begun but not ended. The host is then destroyed, and the
        // count must stay at 1 for the frames that follow.
        Frames();
        host.Object.Destroy();
        Frames(3);
        Assert.Equal(1, ended);
    }

    [Fact]
    public void Collection_helpers_draw_randomly_group_and_convert_elements()
    {
        Assert.Null(Array.Empty<string>().RandomGet());
        Assert.Equal(7, new[] { 7 }.RandomGet());
        // With 60 draws the chance that one of three elements never appears is below one in ten
        // billion.
        var drawn = Enumerable.Range(0, 60).Select(_ => new[] { 1, 2, 3 }.RandomGet()).ToHashSet();
        Assert.Equal([1, 2, 3], drawn.Order());

        var groups = new[] { "b1", "a1", "b2" }.GroupByDictionary(text => text[0]);
        // The groups keep the order in which their keys first appear, not the alphabetical one.
        Assert.Equal(['b', 'a'], groups.Keys);
        Assert.Equal(["b1", "b2"], groups['b']);

        var converted = 0;
        // Convert is lazy: nothing is converted until the result is read, and Take stops after two
        // elements.
        var lazy = new ArrayList { 1, 2, 3 }.Convert(element => { converted++; return (int)element! * 2; });
        Assert.Equal(0, converted);
        Assert.Equal([2, 4], lazy.Take(2));
    }

    [Fact]
    public void The_client_presents_itself_as_an_Android_phone()
    {
        Assert.True(QIR.CORVANTE.PlatformHelper.IsSP);
        Assert.False(QIR.CORVANTE.PlatformHelper.IsPC);
        var device = Tivane.PlatformHelper.GetDeviceParameter();
        Assert.Equal(("Android", "GooglePlay"), (device.platform_type, device.binary_type));
        Assert.True(device is { os.Length: > 0, device_model.Length: > 0, processor_type.Length: > 0, system_memory: > 0 });
    }

    private sealed class Plain : SingletonComponent<Plain>;

    private sealed class Waiting : SingletonComponent<Waiting>
    {
        public bool IsReady;
        public int Finalized;

        protected override IEnumerator OnInitialize()
        {
            // IsValid is asked first, because Instance is null as long as no Plain exists.
            yield return Wait.Until(() => Plain.IsValid && Plain.Instance.IsInitialized);
            yield return Wait.Until(() => IsReady);
        }

        protected override void OnFinalize() => Finalized++;
    }

    private sealed class Purse : Singleton<Purse>;

    private sealed class TestKernel : Kernel
    {
        public override IEnumerator OnSetup()
        {
            yield return null;
        }
    }

    private sealed class OtherKernel : Kernel
    {
        /// <summary>
        /// The tests need just the type, for the failing cast; running this setup would throw.
        /// </summary>
        public override IEnumerator OnSetup() => throw new InvalidOperationException();
    }
}
