/*
 * Checks which state an Animator plays, which values it gives to the objects, and when its waits,
 * events and transitions take effect. Begin stores an animation written in the test, opens a scene
 * that uses it and sets the view and the animator, so it must come before anything else reads
 * them. The tests then alternate between calls to the animator and Frames, which lets a number of
 * frames of a given length pass. Listener receives the events, and Picture offers fields that
 * tracks can animate.
 */
using System.Collections;
using System.Numerics;
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Motion;

public sealed class AnimatorTests : SceneTest
{
    private SceneObject view = null!;
    private Animator animator = null!;

    private Vector3 Scale => view.Transform.Scale;

    /// <summary>
    /// The search must also find the badge while it is inactive, as it is in the scene file.
    /// </summary>
    private SceneObject Badge => view.Find("Badge")!;

    private Color Color => Badge.Get<Image>()!.Color;

    /// <summary>Opens a scene with a view that has a running animator, and with an inactive badge inside the view.</summary>
    private void Begin(string animation, string attributes = "")
    {
        // The file must exist before the scene is opened, because the animator in the scene refers
        // to it.
        Files["UI/View.anim"] = $"<Animator>{animation}</Animator>";
        // Scale 2, position 10 20, colour 808080 and the inactive badge are the values to which
        // the tests expect the objects to return.
        view = Open($"""
            <Object name="View" scale="2"><Animator controller="View.anim" {attributes} /><Listener />
              <Object name="Badge" active="false" pos="10 20"><Image color="808080" /><Picture /></Object>
            </Object>
            """).Roots[0];
        animator = view.Get<Animator>()!;
    }

    [Fact]
    public void A_property_that_a_state_does_not_animate_has_the_value_of_the_scene_file()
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
        Assert.Equal(new { Scale = new Vector3(2), IsBadgeActive = false }, new { Scale, IsBadgeActive = Badge.Active });
        animator.Play("Grow");
        // Play applies the first key at once, without waiting for a frame.
        Assert.Equal(new Vector3(1), Scale);
        Frames(1, 0.5);
        // Half of the way from 1 to 3 gives 2, and the key at 0.5 already counts at exactly that
        // time.
        Assert.Equal(new { Scale = new Vector3(2), IsBadgeActive = true }, new { Scale, IsBadgeActive = Badge.Active });
        Frames(2, 0.5);
        // The state has passed its length and keeps the values of its last keys.
        Assert.Equal(new { Scale = new Vector3(3), IsBadgeActive = true }, new { Scale, IsBadgeActive = Badge.Active });
        animator.Play("Red");
        // Red has no tracks for the scale and the activity, so both return to the scene file. Its
        // track for x leaves y at 20.
        Assert.Equal(new { Scale = new Vector3(2), IsBadgeActive = false, BadgeColor = "FF0000", BadgePosition = new Vector3(-5, 20, 0) },
            new { Scale, IsBadgeActive = Badge.Active, BadgeColor = Color.ToString(), BadgePosition = Badge.Transform.Position });
        // Activating the view again starts the first state, Idle, which animates nothing.
        view.Active = false;
        view.Active = true;
        Assert.Equal(new { Scale = new Vector3(2), IsBadgeActive = false, BadgeColor = "808080", BadgePosition = new Vector3(10, 20, 0) },
            new { Scale, IsBadgeActive = Badge.Active, BadgeColor = Color.ToString(), BadgePosition = Badge.Transform.Position });
    }

    [Fact]
    public void An_animation_counts_its_time_from_the_call_of_Play_and_not_from_the_start_of_the_frame()
    {
        Begin("""<State name="Idle" /><State name="Open" length="1"><Track property="scale" keys="0:0 1:1" /></State>""");
        IEnumerator AfterLoading()
        {
            yield return null;
            // Simulates slow work within a frame, before the animation is started.
            Clock.Advance(0.8);
            animator.Play("Open");
        }
        animator.StartStep(AfterLoading());
        Frames(1, 0.1);
        Assert.Equal(0, animator.NormalizedTime());
        Frames(1, 0.1);
        // Only the 0.1 after Play counts. Measured from the start of the earlier frame, the scale
        // would be about 0.9.
        Assert.Equal(0.1f, Scale.X, 3);
    }

    [Fact]
    public void A_finished_animation_state_stays_for_one_whole_frame_so_that_waiting_steps_notice_it()
    {
        // Start is followed by Flash, which has no length, and then by Loop, which repeats.
        Begin("""<State name="Start" length="0.5" next="Flash" /><State name="Flash" next="Loop" /><State name="Loop" length="1" loop="true" />""");
        var ends = new List<string>();
        IEnumerator Await(string state)
        {
            yield return animator.WaitForEnd(state);
            ends.Add($"{state} {Loop.Time.Frame}");
        }
        // The waits for Flash and Loop begin before these states play and must not end early. Loop
        // is awaited by its short and by its full name.
        foreach (var state in new[] { "Start", "Flash", "Loop", "Base.Loop" }) view.Get<Listener>()!.StartStep(Await(state));
        animator.Play("Start", 0, 0);
        var first = Loop.Time.Frame;
        Frames(1, 0.6);
        // 0.6 / 0.5 = 1.2, so the state is over but stays current until the next frame.
        Assert.Equal(new { State = "Start", Time = 1.2f }, new { State = animator.CurrentState()!.Name, Time = animator.NormalizedTime() });
        Frames(1, 0.1);
        Assert.Equal("Flash", animator.CurrentState()!.Name);
        Frames(1, 0.1);
        Assert.Equal("Loop", animator.CurrentState()!.Name);
        Frames(3, 0.9);
        // Each wait ends one frame after its state is seen at its end. Start is over in frame 1
        // after Play, Flash in frame 2 and the first round of Loop in frame 4, which gives 2, 3
        // and 5.
        Assert.Equal([$"Start {first + 2}", $"Flash {first + 3}", $"Loop {first + 5}", $"Base.Loop {first + 5}"], ends);
        // Loop goes on counting over its rounds: 0.1 from the frame in which it began and 3 * 0.9
        // = 2.7 after it.
        Assert.Equal(2.8f, animator.NormalizedTime(), 3);
    }

    [Fact]
    public void A_wait_for_an_animation_also_ends_if_its_state_is_empty_missing_or_replaced()
    {
        Begin("""<State name="Idle" /><State name="Open" length="1" /><State name="Empty" />""");
        var host = view.Get<Listener>()!;
        IEnumerator Await(Wait wait)
        {
            yield return wait;
        }
        // No frame passes here, so a wait for a state without length must not even delay its step
        // by one frame.
        Assert.True(host.StartStep(Await(animator.PlayAndWait("Empty"))).IsCompleted);
        // Checked before the misspelt name is used, as that one does cause a warning.
        Assert.DoesNotContain(Entries, entry => entry.Kind == LogKind.Warning);
        Assert.True(host.StartStep(Await(animator.PlayAndWait("Opn"))).IsCompleted);
        Assert.True(host.StartStep(Await(animator.WaitForEnd("Opn"))).IsCompleted);
        Assert.Equal("UI/View.anim has no state 'Opn'; did you mean 'Open'?", Entries.Last(entry => entry.Kind == LogKind.Warning).Text);
        var open = host.StartStep(Await(animator.PlayAndWait("Open")));
        // Three frames of the default length are too short for the state to end by itself, so the
        // wait must still be open.
        Frames(3);
        Assert.False(open.HasEnded);
        animator.Play("Idle");
        // The wait notices in the next frame that another state has replaced its own.
        Frames(1);
        Assert.True(open.IsCompleted);
    }

    [Fact]
    public void Playing_the_current_state_again_changes_nothing_unless_a_start_time_is_given()
    {
        // Each part between two keys has its own ease: quadratic from 0 to 1 and linear from 1 to
        // 2.
        Begin("""<State name="Open" length="2"><Track property="scale" ease="easeInQuad linear" keys="0:0 1:1 2:5" /></State>""");
        animator.Play("Open", 0, 0);
        Frames(1, 0.5);
        // 0.5 * 0.5 = 0.25 by the quadratic ease.
        Assert.Equal(0.25f, Scale.X, 3);
        animator.Play("Open");
        // The state is at 0.5 of 2 seconds, and Play without a start time has not moved it.
        Assert.Equal(0.25f, animator.NormalizedTime(), 3);
        animator.Play("Base.Open", 0, 0.75f);
        // The start time is a share of the length: 0.75 * 2 = 1.5 seconds, which is halfway from 1
        // to 5.
        Assert.Equal(3, Scale.X, 3);
        animator.Play("Open", 0, 1);
        Assert.Equal(new { Scale = 5f, Time = 1f }, new { Scale = Scale.X, Time = animator.NormalizedTime() });
        Frames(5);
        animator.Play("Open");
        // Even a finished state is not restarted without a start time.
        Assert.True(animator.NormalizedTime() > 1);
        animator.Play("Open", 0, 0);
        Assert.Equal(new { Scale = 0f, Time = 0f }, new { Scale = Scale.X, Time = animator.NormalizedTime() });
    }

    [Fact]
    public void Enabling_or_activating_an_animator_restarts_it_and_disabling_stops_it()
    {
        Begin("""
            <State name="Open" length="1"><Track property="scale" keys="0:0 1:1" /></State>
            <State name="Close" length="1"><Track property="scale" keys="0:1 1:0" /></State>
            """);
        animator.Play("Close");
        Frames(1, 0.25);
        animator.Enabled = false;
        Frames(2, 0.25);
        // The first frame brought the scale from 1 to 0.75. The two frames after it must change
        // nothing, and disabling must not restore the scene file's value.
        Assert.Equal(0.75f, Scale.X, 3);
        animator.Enabled = true;
        // The restart goes to the first state, Open, and not to Close, which was playing before.
        Assert.Equal(new { State = "Open", Scale = 0f }, new { State = animator.CurrentState()!.Name, Scale = Scale.X });
        Frames(1, 0.5);
        view.Active = false;
        // Time that passes while the view is inactive must not count for the restarted state.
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
        // At double speed 0.25 seconds count as 0.5, which is added to the 0.25 held before.
        Assert.Equal(0.75f, Scale.X, 3);
    }

    [Fact]
    public void Parameters_of_an_animator_trigger_its_transitions_between_states()
    {
        // A transition without a "from" can start in any state. The condition for Locked also
        // needs a rarity of at most 3, and leaving Out sets both parameters.
        Begin("""
            <Bool name="Locked" /><Int name="Rarity" value="1" /><Trigger name="Out" />
            <State name="Normal" /><State name="Locked" /><State name="Rare" /><State name="Out" length="1" onLeave="Rarity = 2, Locked = false" />
            <Go to="Locked" when="Locked and not Rarity > 3" /><Go from="Locked" to="Normal" when="not Locked" />
            <Go from="Normal" to="Rare" when="Rarity = 5" /><Go to="Out" when="Out" />
            """);
        string After(Action change)
        {
            change();
            // A parameter only takes effect when frames run, so the state is read after two of
            // them.
            Frames(2);
            return animator.CurrentState()!.Name;
        }
        Assert.Equal("Locked", After(() => animator.SetBool("Locked", true)));
        Assert.Equal("Normal", After(() => animator.SetBool("Locked", false)));
        Assert.Equal("Rare", After(() => animator.SetInt("Rarity", 5)));
        // The rarity is still 5, which blocks the transition to Locked although the flag is set.
        Assert.Equal("Rare", After(() => animator.SetBool("Locked", true)));
        Assert.Equal("Out", After(() => animator.SetTrigger("Out")));
        // Brings Out well past its start, so that the restart by the next trigger can be seen in
        // its time.
        Frames(20);
        Assert.True(animator.NormalizedTime() > 0.3);
        Assert.Equal("Out", After(() => animator.SetTrigger("Out")));
        Assert.True(animator.NormalizedTime() < 0.1, "The trigger must restart the state only once.");
        // Locked was still true. Only because leaving Out resets it does the state stay Normal
        // during the two frames.
        Assert.Equal("Normal", After(() => animator.Play("Normal")));
        Assert.Equal(new { Locked = false, Rarity = 2 }, new { Locked = animator.GetBool("Locked"), Rarity = animator.GetInt("Rarity") });
        animator.SetInt("Rarity", 1);
        animator.Play("Out");
        view.Active = false;
        // Deactivating the view also leaves the state, so the rarity goes from 1 to 2.
        Assert.Equal(2, animator.GetInt("Rarity"));
        animator.SetBool("Locked", true);
        view.Active = true;
        // A parameter set while the view was inactive is respected at once, before any frame has
        // run.
        Assert.Equal("Locked", animator.CurrentState()!.Name);
    }

    [Fact]
    public void A_cross_fade_blends_two_animation_states_while_both_continue()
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
        // The new state is current at once, but its share of the angle is still 0. The activity
        // cannot be blended, so the badge already follows Jump, which does not animate it.
        Assert.Equal(new { State = "Jump", IsFading = true, IsBadgeActive = false, Angle = 0f },
            new { State = animator.CurrentState()!.Name, IsFading = animator.IsFading(), IsBadgeActive = Badge.Active, Angle = view.Transform.Angles.Z });
        Frames(1, 0.1);
        // Walk is at 0.1 and gives 10. Jump began at 0.5, is at 0.6 and gives 260. Its share is
        // 0.1 / 0.4 = 0.25.
        Assert.Equal(10 * 0.75f + 260 * 0.25f, view.Transform.Angles.Z, 2);
        // A second fade to the same state must not start over. The next angle shows that the first
        // one continues with a share of 0.5.
        animator.CrossFade("Jump", 0.4f);
        Frames(1, 0.1);
        Assert.Equal(20 * 0.5f + 270 * 0.5f, view.Transform.Angles.Z, 2);
        Frames(1, 0.2);
        // The 0.4 seconds are over, so only Jump counts, at 0.9 of its length.
        Assert.Equal(new { Angle = 290f, IsFading = false }, new { Angle = MathF.Round(view.Transform.Angles.Z, 2), IsFading = animator.IsFading() });
    }

    [Fact]
    public void Later_animation_layers_override_earlier_ones()
    {
        Begin("""
            <State name="Small"><Track property="scale" keys="0:0.5" /></State>
            <Layer name="Face" entry="Plain">
              <State name="Smile"><Track property="scale" keys="0:7" /></State><State name="Plain" /><State name="Small" />
            </Layer>
            """);
        // Plain, the entry of the upper layer, has no tracks, so the scale of the base layer shows
        // through.
        Assert.Equal(0.5f, Scale.X);
        // A name without a layer finds the state in the upper layer and leaves the base layer as
        // it is.
        animator.Play("Smile");
        Assert.Equal(new { BaseState = "Base.Small", FaceState = "Face.Smile", Scale = 7f },
            new { BaseState = animator.CurrentState()!.FullName, FaceState = animator.CurrentState(1)!.FullName, Scale = Scale.X });
        // Both layers have a state Small, so the layer must be named. The one in Face animates
        // nothing, and the scale of the base layer returns.
        animator.Play("Face.Small");
        Assert.Equal(new { Scale = 0.5f, IsPlaying = true }, new { Scale = Scale.X, IsPlaying = animator.IsPlaying("Small", 1) });
    }

    [Fact]
    public void Animation_events_call_their_methods_at_the_right_time()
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
        // The time is now 1.3, past the end, and the event at exactly the length of the state must
        // still have been called once.
        Frames(4, 0.3);
        Assert.Equal(["begin", "half", "end"], heard);
        heard.Clear();
        animator.Play("Loop");
        Frames(12, 0.1);
        // The 1.2 seconds contain the event in each round of 0.5: at 0.2, 0.7 and 1.2.
        Assert.Equal(["step", "step", "step"], heard);
    }

    [Fact]
    public void An_animation_based_on_another_file_has_the_states_of_both()
    {
        Files["star.png"] = "a star";
        Files["UI/Kit/Common.anim"] = """
            <Animator entry="Idle">
              <State name="Idle" />
              <State name="Tap" length="0.3" next="Idle"><Track property="scale" keys="0:1 0.3:2" /><Track on="Badge" property="x" keys="0:1" /></State>
            </Animator>
            """;
        // Starts without any states, as the animation under test is assigned later.
        Begin("");
        // Tap replaces only the scale track of the common file and keeps its length and its track
        // for x. Tap2 is based on this changed Tap and adds a length and a picture.
        Files["UI/Special.anim"] = """
            <Animator like="Kit/Common.anim" entry="Wait">
              <State name="Wait" />
              <State name="Tap"><Track property="scale" keys="0:4" /></State>
              <State name="Tap2" like="Tap" length="0.5"><Track on="Badge" property="Picture.asset" keys="0:star.png" /></State>
            </Animator>
            """;
        animator.Controller = Loop.Assets.Load<AnimatorController>("UI/Special.anim");
        Assert.Same(animator.Controller, Loop.Assets.Load<AnimatorController>("UI/Special.anim"));
        // The states of the common file come first in their order, with Tap still in its old
        // place, and then the new ones.
        Assert.Equal([("Idle", 0), ("Tap", 0.3f), ("Wait", 0), ("Tap2", 0.5f)], animator.Controller.States.Select(state => (state.Name, state.Length)));
        // The entry of this file replaces the entry Idle of the common one, and it starts when the
        // controller is assigned.
        Assert.Equal("Wait", animator.CurrentState()!.Name);
        animator.Play("Tap2");
        Assert.Equal(new { Scale = 4f, BadgeX = 1f, Asset = "a star" },
            new { Scale = Scale.X, BadgeX = Badge.Transform.Position.X, Asset = Badge.Get<Picture>()!.Asset!.Text });
        animator.Controller = Loop.Assets.Load<AnimatorController>("UI/View.anim");
        // Changing the controller undoes what the old one animated, including the asset, which the
        // scene file does not set.
        Assert.Equal(2, Scale.X);
        Assert.Equal(10, Badge.Transform.Position.X);
        Assert.Null(Badge.Get<Picture>()!.Asset);
    }

    [Fact]
    public void States_can_animate_either_a_whole_colour_or_only_its_alpha()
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
        // Pale follows Red but must show the scene's colour with alpha 0.4 * 255 = 102, which is
        // 66 in hexadecimal. The second Red must then replace the alpha as well.
        Assert.Equal(["FF000033", "80808066", "FF000033", "808080"], new[] { "Red", "Pale", "Red", "Idle" }.Select(Show));
    }

    [Fact]
    public void A_clone_of_an_animated_object_has_the_values_of_the_scene_file()
    {
        Begin("""
            <State name="Idle" />
            <State name="Grow">
              <Track property="scale" keys="0:5" /><Track property="active" keys="0:true" /><Track on="Badge" property="active" keys="0:true" />
            </State>
            """);
        animator.Play("Grow");
        // The original is playing Grow at this moment. The set-up runs while the copy is still
        // inactive.
        var copy = view.Clone(setUp: copy => Assert.False(copy.Active));
        Assert.Equal(new { Scale = new Vector3(2), IsBadgeActive = false }, new { copy.Transform.Scale, IsBadgeActive = copy.Find("Badge")!.Active });
        copy.Get<Animator>()!.Play("Grow");
        copy.Get<Animator>()!.Play("Idle");
        // If the copy had taken the animated values for those of the scene file, Idle would leave
        // the scale at 5.
        Assert.Equal(new { Scale = new Vector3(2), IsBadgeActive = false }, new { copy.Transform.Scale, IsBadgeActive = copy.Find("Badge")!.Active });
    }

    [Fact]
    public void A_button_shows_its_state_by_its_animator()
    {
        Begin("""
            <Bool name="Locked" />
            <State name="Normal" /><State name="Disabled"><Track property="scale" keys="0:0.5" /></State><State name="Locked" />
            <Go to="Locked" when="Locked" /><Go from="Locked" to="Normal" when="not Locked" />
            """);
        var button = view.Add<Button>();
        button.Interactable = false;
        Assert.Equal(new { State = "Disabled", Scale = 0.5f }, new { State = animator.CurrentState()!.Name, Scale = Scale.X });
        // Both the lock and the button change while the view is inactive, and the lock must win
        // when it returns.
        view.Active = false;
        animator.SetBool("Locked", true);
        button.Interactable = true;
        view.Active = true;
        Frames(1);
        Assert.Equal("Locked", animator.CurrentState()!.Name);
        Assert.DoesNotContain(Entries, entry => entry.Kind == LogKind.Warning);
    }

    [Fact]
    public void Playing_animations_allocates_no_memory()
    {
        // The tracks cover an angle, a flag, a colour, a whole number and a fraction, and the
        // states cover a loop, a transition with a fade and a following state.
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
                // Locked is true for one frame in 40, so 200 frames contain five changes to Stand,
                // each of which leads back to Walk.
                animator.SetBool("Locked", i % 40 == 0);
                Frames();
            }
        }
        // A first run lets everything that is created only once be created before the measurement.
        Play(200);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Play(200)));
    }

    /// <summary>
    /// Animation events find these methods by name, although they are private. The text in brackets
    /// in the event becomes the argument.
    /// </summary>
    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        private void Hear(string word) => Heard.Add(word);

        private void HearEnd() => Heard.Add("end");
    }

    private sealed class Picture : Component
    {
        /// <summary>
        /// Tracks set these fields by their names, such as Picture.count, with a whole number, a
        /// fraction or an asset path.
        /// </summary>
        [FromScene] private int count;
        [FromScene] private float share;
        [FromScene] public TextAsset? Asset;

        public override string ToString() => $"{count} {share}";
    }
}
