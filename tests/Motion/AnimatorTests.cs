using System.Collections;
using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Motion;

public sealed class AnimatorTests : SceneTest
{
    private SceneObject view = null!;
    private Animator animator = null!;

    private Vector3 Scale => view.Transform.Scale;

    private SceneObject Badge => view.Find("Badge")!;

    private Color Color => Badge.Get<Image>()!.Color;

    /// <summary>Opens a scene with a view, a badge in it, and an animator that has begun.</summary>
    private void Begin(string animation, string attributes = "")
    {
        Files["UI/View.anim"] = $"<Animator>{animation}</Animator>";
        view = Open($"""
            <Object name="View" scale="2"><Animator controller="View.anim" {attributes} /><Listener />
              <Object name="Badge" active="false" pos="10 20"><Image color="808080" /><Picture /></Object>
            </Object>
            """).Roots[0];
        animator = view.Get<Animator>()!;
    }

    [Fact]
    public void What_one_state_changes_has_the_scenes_value_in_the_others_whatever_was_before()
    {
        Begin("""
            <State name="Idle" />
            <State name="Grow" length="1">
              <Track property="scale" keys="0:1 1:3" />
              <Track on="Badge" property="active" keys="0:false 0.5:true" />
            </State>
            <State name="Red">
              <Track on="Badge" property="Image.color" keys="0:FF0000" />
              <Track on="Badge" property="x" keys="0:-5" />
            </State>
            """);
        Assert.Equal((new Vector3(2), false), (Scale, Badge.Active));
        animator.Play("Grow");
        Assert.Equal(new Vector3(1), Scale);
        Frames(1, 0.5);
        Assert.Equal((new Vector3(2), true), (Scale, Badge.Active));
        Frames(2, 0.5);
        Assert.Equal((new Vector3(3), true), (Scale, Badge.Active));
        animator.Play("Red");
        Assert.Equal((new Vector3(2), false, "FF0000", new Vector3(-5, 20, 0)), (Scale, Badge.Active, Color.ToString(), Badge.Transform.Position));
        view.Active = false;
        view.Active = true;
        Assert.Equal((new Vector3(2), false, "808080", new Vector3(10, 20, 0)), (Scale, Badge.Active, Color.ToString(), Badge.Transform.Position));
    }

    [Fact]
    public void Time_counts_from_the_moment_of_play_and_not_from_the_frames_beginning()
    {
        Begin("""<State name="Idle" /><State name="Open" length="1"><Track property="scale" keys="0:0 1:1" /></State>""");
        IEnumerator AfterLoading()
        {
            yield return null;
            Clock.Advance(0.8);
            animator.Play("Open");
        }
        animator.StartStep(AfterLoading());
        Frames(1, 0.1);
        Assert.Equal(0, animator.NormalizedTime());
        Frames(1, 0.1);
        Assert.Equal(0.1f, Scale.X, 3);
    }

    [Fact]
    public void A_state_stays_at_its_end_for_one_whole_frame_so_that_a_wait_sees_it()
    {
        Begin("""<State name="Start" length="0.5" next="Flash" /><State name="Flash" next="Loop" /><State name="Loop" length="1" loop="true" />""");
        var ends = new List<string>();
        IEnumerator Await(string state)
        {
            yield return animator.WaitForEnd(state);
            ends.Add($"{state} {Loop.Time.Frame}");
        }
        foreach (var state in new[] { "Start", "Flash", "Loop", "Base.Loop" }) view.Get<Listener>()!.StartStep(Await(state));
        animator.Play("Start", 0, 0);
        var first = Loop.Time.Frame;
        Frames(1, 0.6);
        Assert.Equal(("Start", 1.2f), (animator.CurrentState()!.Name, animator.NormalizedTime()));
        Frames(1, 0.1);
        Assert.Equal("Flash", animator.CurrentState()!.Name);
        Frames(1, 0.1);
        Assert.Equal("Loop", animator.CurrentState()!.Name);
        Frames(3, 0.9);
        Assert.Equal([$"Start {first + 2}", $"Flash {first + 3}", $"Loop {first + 5}", $"Base.Loop {first + 5}"], ends);
        Assert.Equal(2.8f, animator.NormalizedTime(), 3);
    }

    [Fact]
    public void Waits_end_for_what_is_over_at_once_for_what_does_not_exist_and_for_what_gives_way()
    {
        Begin("""<State name="Idle" /><State name="Open" length="1" /><State name="Empty" />""");
        var host = view.Get<Listener>()!;
        IEnumerator Await(Wait wait)
        {
            yield return wait;
        }
        Assert.True(host.StartStep(Await(animator.PlayAndWait("Empty"))).IsCompleted);
        Assert.DoesNotContain(Entries, entry => entry.Kind == LogKind.Warning);
        Assert.True(host.StartStep(Await(animator.PlayAndWait("Opn"))).IsCompleted);
        Assert.True(host.StartStep(Await(animator.WaitForEnd("Opn"))).IsCompleted);
        Assert.Equal("UI/View.anim has no state 'Opn'; did you mean 'Open'?", Entries.Last(entry => entry.Kind == LogKind.Warning).Text);
        var open = host.StartStep(Await(animator.PlayAndWait("Open")));
        Frames(3);
        Assert.False(open.HasEnded);
        animator.Play("Idle");
        Frames(1);
        Assert.True(open.IsCompleted);
    }

    [Fact]
    public void A_state_can_be_begun_anew_or_at_a_time_and_is_left_alone_otherwise()
    {
        Begin("""<State name="Open" length="2"><Track property="scale" ease="easeInQuad linear" keys="0:0 1:1 2:5" /></State>""");
        animator.Play("Open", 0, 0);
        Frames(1, 0.5);
        Assert.Equal(0.25f, Scale.X, 3);
        animator.Play("Open");
        Assert.Equal(0.25f, animator.NormalizedTime(), 3);
        animator.Play("Base.Open", 0, 0.75f);
        Assert.Equal(3, Scale.X, 3);
        animator.Play("Open", 0, 1);
        Assert.Equal((5, 1), (Scale.X, animator.NormalizedTime()));
        Frames(5);
        animator.Play("Open");
        Assert.True(animator.NormalizedTime() > 1);
        animator.Play("Open", 0, 0);
        Assert.Equal((0, 0), (Scale.X, animator.NormalizedTime()));
    }

    [Fact]
    public void Activation_begins_anew_at_once_and_a_disabled_one_stands_still()
    {
        Begin("""
            <State name="Open" length="1"><Track property="scale" keys="0:0 1:1" /></State>
            <State name="Close" length="1"><Track property="scale" keys="0:1 1:0" /></State>
            """);
        animator.Play("Close");
        Frames(1, 0.25);
        animator.Enabled = false;
        Frames(2, 0.25);
        Assert.Equal(0.75f, Scale.X, 3);
        animator.Enabled = true;
        Assert.Equal(("Open", 0), (animator.CurrentState()!.Name, Scale.X));
        Frames(1, 0.5);
        view.Active = false;
        Clock.Advance(0.2);
        view.Active = true;
        Assert.Equal(0, Scale.X);
        Frames(1, 0.25);
        Assert.Equal(0.25f, Scale.X, 3);
        animator.Speed = 0;
        Frames(2, 0.25);
        Assert.Equal(0.25f, Scale.X, 3);
        animator.Speed = 2;
        Frames(1, 0.25);
        Assert.Equal(0.75f, Scale.X, 3);
    }

    [Fact]
    public void Parameters_lead_from_state_to_state()
    {
        Begin("""
            <Bool name="Locked" /><Int name="Rarity" value="1" /><Trigger name="Out" />
            <State name="Normal" /><State name="Locked" /><State name="Rare" /><State name="Out" length="1" onLeave="Rarity = 2, Locked = false" />
            <Go to="Locked" when="Locked and not Rarity > 3" /><Go from="Locked" to="Normal" when="not Locked" />
            <Go from="Normal" to="Rare" when="Rarity = 5" /><Go to="Out" when="Out" />
            """);
        string After(Action change)
        {
            change();
            Frames(2);
            return animator.CurrentState()!.Name;
        }
        Assert.Equal("Locked", After(() => animator.SetBool("Locked", true)));
        Assert.Equal("Normal", After(() => animator.SetBool("Locked", false)));
        Assert.Equal("Rare", After(() => animator.SetInt("Rarity", 5)));
        Assert.Equal("Rare", After(() => animator.SetBool("Locked", true)));
        Assert.Equal("Out", After(() => animator.SetTrigger("Out")));
        Frames(20);
        Assert.True(animator.NormalizedTime() > 0.3);
        Assert.Equal("Out", After(() => animator.SetTrigger("Out")));
        Assert.True(animator.NormalizedTime() < 0.1, "a trigger begins the state anew, once");
        Assert.Equal("Normal", After(() => animator.Play("Normal")));
        Assert.Equal((false, 2), (animator.GetBool("Locked"), animator.GetInt("Rarity")));
        animator.SetInt("Rarity", 1);
        animator.Play("Out");
        view.Active = false;
        Assert.Equal(2, animator.GetInt("Rarity"));
        animator.SetBool("Locked", true);
        view.Active = true;
        Assert.Equal("Locked", animator.CurrentState()!.Name);
    }

    [Fact]
    public void One_state_fades_into_another_while_both_move()
    {
        Begin("""
            <State name="Walk" length="1" loop="true">
              <Track property="rot" keys="0:0 1:100" />
              <Track on="Badge" property="active" keys="0:true" />
            </State>
            <State name="Jump" length="1"><Track property="rot" keys="0:200 1:300" /></State>
            """);
        animator.Play("Walk", 0, 0);
        animator.CrossFade("Jump", 0.4f, offset: 0.5f);
        Assert.Equal(("Jump", true, false, 0), (animator.CurrentState()!.Name, animator.IsFading(), Badge.Active, view.Transform.Angles.Z));
        Frames(1, 0.1);
        Assert.Equal(10 * 0.75f + 260 * 0.25f, view.Transform.Angles.Z, 2);
        animator.CrossFade("Jump", 0.4f);
        Frames(1, 0.1);
        Assert.Equal(20 * 0.5f + 270 * 0.5f, view.Transform.Angles.Z, 2);
        Frames(1, 0.2);
        Assert.Equal((290, false), (MathF.Round(view.Transform.Angles.Z, 2), animator.IsFading()));
    }

    [Fact]
    public void Later_layers_lie_over_earlier_ones()
    {
        Begin("""
            <State name="Small"><Track property="scale" keys="0:0.5" /></State>
            <Layer name="Face" entry="Plain">
              <State name="Smile"><Track property="scale" keys="0:7" /></State><State name="Plain" /><State name="Small" />
            </Layer>
            """);
        Assert.Equal(0.5f, Scale.X);
        animator.Play("Smile");
        Assert.Equal(("Base.Small", "Face.Smile", 7), (animator.CurrentState()!.FullName, animator.CurrentState(1)!.FullName, Scale.X));
        animator.Play("Face.Small");
        Assert.Equal((0.5f, true), (Scale.X, animator.IsPlaying("Small", 1)));
    }

    [Fact]
    public void Methods_are_called_when_their_moment_comes()
    {
        Begin("""
            <State name="Idle" />
            <State name="Once" length="1"><Event at="0" call="Hear(begin)" /><Event at="0.5" call="Hear(half)" /><Event at="1" call="HearEnd" /></State>
            <State name="Loop" length="0.5" loop="true"><Event at="0.2" call="Hear(step)" /></State>
            """);
        var heard = view.Get<Listener>()!.Heard;
        animator.Play("Once");
        Frames(1, 0.1);
        Assert.Equal(["begin"], heard);
        Frames(4, 0.3);
        Assert.Equal(["begin", "half", "end"], heard);
        heard.Clear();
        animator.Play("Loop");
        Frames(12, 0.1);
        Assert.Equal(["step", "step", "step"], heard);
    }

    [Fact]
    public void A_variant_has_the_states_of_the_other_file_and_its_own()
    {
        Files["star.png"] = "a star";
        Files["UI/Kit/Common.anim"] = """
            <Animator entry="Idle">
              <State name="Idle" />
              <State name="Tap" length="0.3" next="Idle"><Track property="scale" keys="0:1 0.3:2" /><Track on="Badge" property="x" keys="0:1" /></State>
            </Animator>
            """;
        Begin("");
        Files["UI/Special.anim"] = """
            <Animator like="Kit/Common.anim" entry="Wait">
              <State name="Wait" />
              <State name="Tap"><Track property="scale" keys="0:4" /></State>
              <State name="Tap2" like="Tap" length="0.5"><Track on="Badge" property="Picture.asset" keys="0:star.png" /></State>
            </Animator>
            """;
        animator.Controller = Loop.Assets.Load<AnimatorController>("UI/Special.anim");
        Assert.Same(animator.Controller, Loop.Assets.Load<AnimatorController>("UI/Special.anim"));
        Assert.Equal([("Idle", 0), ("Tap", 0.3f), ("Wait", 0), ("Tap2", 0.5f)], animator.Controller.States.Select(state => (state.Name, state.Length)));
        Assert.Equal("Wait", animator.CurrentState()!.Name);
        animator.Play("Tap2");
        Assert.Equal((4, 1, "a star"), (Scale.X, Badge.Transform.Position.X, Badge.Get<Picture>()!.Asset!.Text));
        animator.Controller = Loop.Assets.Load<AnimatorController>("UI/View.anim");
        Assert.Equal((2, 10, null), (Scale.X, Badge.Transform.Position.X, Badge.Get<Picture>()!.Asset));
    }

    [Fact]
    public void A_part_and_its_whole_can_take_turns()
    {
        Begin("""
            <State name="Idle" />
            <State name="Red"><Track on="Badge" property="Image.color" keys="0:FF000033" /></State>
            <State name="Pale"><Track on="Badge" property="alpha" keys="0:0.4" /></State>
            """);
        string Show(string state)
        {
            animator.Play(state);
            return Color.ToString();
        }
        Assert.Equal(["FF000033", "80808066", "FF000033", "808080"], new[] { "Red", "Pale", "Red", "Idle" }.Select(Show));
    }

    [Fact]
    public void A_copy_of_an_object_has_the_scenes_values_and_not_those_of_the_moment()
    {
        Begin("""
            <State name="Idle" />
            <State name="Grow">
              <Track property="scale" keys="0:5" /><Track property="active" keys="0:true" /><Track on="Badge" property="active" keys="0:true" />
            </State>
            """);
        animator.Play("Grow");
        var copy = view.Clone(setUp: copy => Assert.False(copy.Active));
        Assert.Equal((new Vector3(2), false), (copy.Transform.Scale, copy.Find("Badge")!.Active));
        copy.Get<Animator>()!.Play("Grow");
        copy.Get<Animator>()!.Play("Idle");
        Assert.Equal((new Vector3(2), false), (copy.Transform.Scale, copy.Find("Badge")!.Active));
    }

    [Fact]
    public void Controls_show_their_state_by_it()
    {
        Begin("""
            <Bool name="Locked" />
            <State name="Normal" /><State name="Disabled"><Track property="scale" keys="0:0.5" /></State><State name="Locked" />
            <Go to="Locked" when="Locked" /><Go from="Locked" to="Normal" when="not Locked" />
            """);
        var button = view.Add<Button>();
        button.Interactable = false;
        Assert.Equal(("Disabled", 0.5f), (animator.CurrentState()!.Name, Scale.X));
        view.Active = false;
        animator.SetBool("Locked", true);
        button.Interactable = true;
        view.Active = true;
        Frames(1);
        Assert.Equal("Locked", animator.CurrentState()!.Name);
        Assert.DoesNotContain(Entries, entry => entry.Kind == LogKind.Warning);
    }

    [Fact]
    public void Playing_leaves_no_garbage()
    {
        Begin("""
            <Bool name="Locked" />
            <State name="Walk" length="0.5" loop="true">
              <Track property="rot" ease="easeInOutSine" keys="0:0 0.5:100" />
              <Track on="Badge" property="active" keys="0:true" />
              <Track on="Badge" property="Image.color" keys="0:000000 0.5:FFFFFF" />
              <Track on="Badge" property="Picture.count" keys="0:0 0.1:1 0.2:2" />
              <Track on="Badge" property="Picture.share" keys="0:0 0.4:1" />
            </State>
            <State name="Stand" length="0.1" next="Walk" /><Go from="Walk" to="Stand" when="Locked" fade="0.1" />
            """);
        void Play(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                animator.SetBool("Locked", i % 40 == 0);
                Frames();
            }
        }
        Play(200);
        Assert.Equal(0, Garbage.Of(() => Play(200)));
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        private void Hear(string word) => Heard.Add(word);

        private void HearEnd() => Heard.Add("end");
    }

    private sealed class Picture : Component
    {
        [FromScene] private int count;
        [FromScene] private float share;
        [FromScene] public TextAsset? Asset;

        public override string ToString() => $"{count} {share}";
    }
}
