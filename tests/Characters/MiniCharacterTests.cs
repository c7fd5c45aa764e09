/*
 * Loads mini figures from the program's real content and checks their motions, attached things,
 * drawing order, looks and memory use. The constructor mounts the content, adds the asset service
 * and puts one undressed figure into the scene. Loading is done by coroutines: Run steps one to
 * its end frame by frame, while a bare StartStep lets a test go on during the load. Control
 * dresses the figure and then gives it an animator controller, in this order, because a newly
 * loaded dress comes without one. Model and Animator then reach into the dress that is loaded at
 * that moment.
 */
using System.Collections;
using System.Numerics;
using QIR.CORVANTE;
using Tivane.Tests.Stage;
using static Tivane.MiniCharacterHelper;

namespace Tivane.Tests.Characters;

public sealed class MiniCharacterTests : PictureTest
{
    /// <summary>
    /// Its StartStep also drives the routines of other figures that are passed to Run.
    /// </summary>
    private readonly MiniCharacter figure;

    public MiniCharacterTests()
    {
        SceneTypes.Register(typeof(MiniCharacter).Assembly);
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        new SceneObject("Services", Scene).Add<AssetBundleService>();
        figure = Enter();
    }

    /// <summary>
    /// Looked up at each use, so it follows a change of dress. It can be used only while a dress is
    /// loaded, because Character is null before that and after AllClear.
    /// </summary>
    private SceneObject Model => figure.Character!;

    private Animator Animator => Model.Get<Animator>()!;

    [Theory]
    [InlineData(HomeMotion, "221010101 221010201 221020101 221020201 221020301 221020401 221020501 221020601 221020701 221020801")]
    [InlineData(LiveMotion,
        "222010101 222020101 222020201 222020301 222020401 222020501 222030101 222010201 222010202 222010203 222010211 222010212 222010301 222010302 222010303 222010304")]
    [InlineData(TrainingBoardMotion, "221010101 221010301 222020101")]
    public void Figures_in_every_dress_have_all_motions_for_home_stage_and_training_and_all_of_them_loop(string type, string motions)
    {
        // Several cards can share a dress, so the column is reduced to distinct values below. The
        // check for an empty list is needed because the loop would pass without testing anything.
        var dresses = Cells("Card", 4);
        Assert.NotEmpty(dresses);
        foreach (var dress in dresses.Distinct())
        {
            Run(figure.SetLoadCharacterAsset(dress, false));
            Run(LoadCharacterContoroller(dress, type, figure.SetLoadedCharacterController));
            // Both sides are sorted, so the order of the states doesn't matter, but a missing,
            // additional or doubled motion fails.
            Assert.Equal(motions.Split(' ').Order(), Animator.Controller!.States.Select(state => state.Name).Order());
            Assert.All(Animator.Controller.States, state => Assert.True(state.IsLooping));
            // Motion names have nine digits, so this is the first name of the list, such as
            // 221010101 for home. The figure must start with it without any call to play a motion.
            Assert.Equal(motions[..9], Animator.CurrentState()!.Name);
        }
    }

    /// <summary>If a dance used a motion that the figures don't have, the idol would go on with the motion before it.</summary>
    [Fact]
    public void The_dance_of_every_song_has_many_motions_and_the_figures_have_all_of_them()
    {
        // The test above holds all dresses to the same list of live motions, so one dress is
        // enough here.
        Control("101", LiveMotion);
        var known = Animator.Controller!.States.Select(static state => state.Name).ToHashSet();
        Assert.All(Cells("Music", 0), song =>
        {
            var rows = Loop.Assets.Load<TextAsset>($"Tivane/LiveData/{song}/dance.csv").Text.Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(static row => row.Split(',')).ToList();
            // Rows with the same first cell count as one point in time, and a motion that is used
            // repeatedly counts once.
            var (times, motions) = (rows.DistinctBy(static row => row[0]).Count(), rows.Select(static row => row[1]).ToHashSet());
            Assert.Subset(known, motions);
            // A short song has time for fewer motions.
            Assert.InRange(motions.Count, Math.Min(8, times / 3), known.Count);
        });
    }

    /// <summary>Returns the cells in a column of one of the server's tables.</summary>
    private IEnumerable<string> Cells(string table, int column) =>
        from row in Loop.Assets.Load<TextAsset>($"Server/{table}.txt").Text.Split('\n') where row.Length > 0 && char.IsDigit(row[0])
            select row.Split('|')[column].Trim();

    [Fact]
    public void If_several_dresses_are_loading_the_figure_gets_only_the_one_requested_last()
    {
        // The figure starts with a dress and an item, so that the change of dress has something to
        // remove.
        Control("101", HomeMotion);
        Run(figure.SetLoadCharacterItem("IceCream", AttachPoint.RightHand, false));
        // Neither load is awaited, so the second request arrives while the first is still under
        // way.
        figure.StartStep(figure.SetLoadCharacterAsset("201", false));
        figure.StartStep(figure.SetLoadCharacterAsset("302", false));
        Frames(20);
        // A single child means that the first dress is gone and that 201 was not added late.
        Assert.Equal("302", Assert.Single(figure.Object.Children).Name);
        // The figure in the new dress has no items and no animator controller yet. These calls must cause no error.
        figure.ClearItem(AttachPoint.RightHand);
        figure.PlayMotion(walkAnimationName);
        Assert.Null(Animator.Controller);
        // AllClear comes during this load and must cancel it too. Otherwise dress 401 would appear
        // within the next 20 frames.
        figure.StartStep(figure.SetLoadCharacterAsset("401", false));
        figure.AllClear();
        Frames(20);
        Assert.Empty(figure.Object.Children);
        Assert.Null(figure.Character);
    }

    [Fact]
    public void An_attach_point_holds_one_item_one_emotion_and_one_particle_effect()
    {
        Control("101", HomeMotion);
        var hand = Model.Find("Figure/RightHand")!;
        Run(figure.SetLoadCharacterItem("IceCream", AttachPoint.RightHand, false));
        Run(figure.SetLoadCharacterItem("Microphone", AttachPoint.RightHand, false));
        Run(figure.SetLoadCharacterEmotion("Heart", AttachPoint.RightHand, false));
        Run(figure.SetLoadCharacterParticle("Hearts", AttachPoint.RightHand, false));
        // The microphone has replaced the ice cream because both are items. The emotion and the
        // particle effect are kept beside it.
        Assert.Equal(["Microphone", "Heart", "Hearts"], hand.Children.Select(thing => thing.Name));
        figure.ClearItem(AttachPoint.RightHand);
        figure.ClearParticle(AttachPoint.RightHand);
        Assert.Equal("Heart", Assert.Single(hand.Children).Name);
        var before = hand.Transform.WorldPosition;
        figure.PlayBiginingMotion("221020301");
        // The hand is moved by the animation, so frames must pass before its height is compared.
        Frames(30);
        Assert.True(hand.Transform.WorldPosition.Y > before.Y + 0.2f, "Her hand has not gone up.");
    }

    [Fact]
    public void Effects_at_the_fixed_attach_point_are_never_mirrored_when_the_figure_turns()
    {
        Control("101", HomeMotion);
        Run(figure.SetLoadCharacterEmotion("Question", AttachPoint.Fix, false));
        var (mark, head) = (Model.Find("Figure/Fix/Question")!.Transform, Model.Find("Figure/Head")!.Transform);
        // Away from the centre of its attach point, the mark would jump to the other side if it
        // were mirrored, so its position shows the error as well as its matrix.
        mark.LocalPosition = new(50, 0, 0);
        Frames();
        var place = mark.WorldPosition;
        // The repeated true plays a motion again without a turn. The last false brings the figure
        // back, which the check after the loop relies on.
        foreach (var isTurned in new[] { true, true, false, true, false })
        {
            if (IsTurned(Model.Transform) != isTurned) Model.Transform.Rotation = FlipDirection(Model.Transform);
            figure.PlayBiginingMotion("221020701");
            Frames(3);
            // M11 is the horizontal part of the world matrix. It is negative for the head of a
            // turned figure but must stay positive for the mark.
            Assert.Equal(isTurned ? -1 : 1, MathF.Sign(head.World.M11));
            Assert.True(mark.World.M11 > 0);
            Assert.True(Vector3.Distance(place, mark.WorldPosition) < 0.001f);
        }
        // The comparison is exact, so turning there and back twice must leave no rounding error.
        Assert.Equal(Quaternion.Identity, Model.Transform.Rotation);
    }

    [Fact]
    public void A_figure_on_a_canvas_keeps_its_relative_drawing_order_when_the_canvas_changes_its_own()
    {
        var canvas = new SceneObject("Canvas", Scene).Add<Canvas>();
        canvas.Order = 5;
        figure.Object.SetParent(canvas.Object);
        Run(figure.SetLoadCharacterAsset("101", true));
        var group = Model.Get<SortingGroup>()!;
        Assert.Equal(5, group.Order);
        Assert.Equal(Vector3.One, Model.Transform.Scale);
        // The group is now at 6, one above its canvas. When the canvas goes to 2, that distance of
        // one must give 3.
        group.Order++;
        canvas.Order = 2;
        Frames();
        Assert.Equal(3, group.Order);
    }

    [Fact]
    public void A_figures_face_changes_only_after_the_transition_between_two_motions()
    {
        Control("101", HomeMotion);
        var face = Model.GetBelow<MiniCharacterFace>()!;
        Frames(3);
        var calm = face.Frame;
        // The 0.2 of the transition must lie between the two checks, after 10 and after 20 frames.
        // Change these numbers only together.
        figure.PlayMotion("221020201", 0.2f, 0, 0);
        Frames(10);
        Assert.Equal(calm, face.Frame);
        Frames(10);
        Assert.NotEqual(calm, face.Frame);
    }

    [Fact]
    public void A_twirling_figure_is_seen_from_behind()
    {
        figure.Transform.Scale = new(100);
        Control("101", HomeMotion);
        Frames(2);
        var face = Look("-8,190");
        // Without a transition and with a start at 0.25, a single frame is enough to show her
        // back. The same point of the screen then has hair where the face was.
        figure.PlayMotion("221020601", 0, 0.25f);
        Frames();
        var hair = Look("-8,190");
        Assert.True(Convert.FromHexString(face)[1] > 200, $"This is no skin: {face}");
        Assert.True(Convert.FromHexString(hair)[1] < 180, $"This is no hair: {hair}");
    }

    [Fact]
    public void A_floor_reflects_the_shoes_of_a_figure_but_nothing_above_them()
    {
        var scene = Open("""
            <Object name="Services"><AssetBundleService /></Object>
            <Object name="Mirrored" scale="1 -1 1"><MiniCharacterReflection original="#Figure" /></Object>
            <Object name="Figure" scale="100"><MiniCharacter /></Object>
            """);
        // No dress is loaded yet, so this is the colour of the bare background.
        var empty = Look("0,0");
        var dancer = scene.Find("Figure")!.Get<MiniCharacter>()!;
        // This figure belongs to the opened scene and runs its own step, so Run, which uses the
        // field's figure, isn't used.
        var load = dancer.StartStep(dancer.SetLoadCharacterAsset("101", false));
        FramesUntil(() => load.HasEnded);
        Frames(2);
        // Shoes, shins and skirt, first those of the figure, then those of its reflection.
        var seen = Look("-16,8 -16,60 -16,90 -16,-8 -16,-44 -16,-90").Split(' ');
        // The first four colours are the figure's shoes, shins and skirt and the reflected shoes.
        // The last two, the reflected shins and skirt, must be plain background.
        Assert.All(seen[..4], color => Assert.NotEqual(empty, color));
        Assert.All(seen[4..], color => Assert.Equal(empty, color));
    }

    [Fact]
    public void Nine_animated_figures_allocate_no_memory()
    {
        for (var idol = 1; idol <= 9; idol++)
        {
            var other = Enter();
            // The numbers 1 to 9 give the dresses 102 to 902, so nine different ones are animated
            // together.
            Run(other.SetLoadCharacterAsset($"{idol}02", false));
            Run(LoadCharacterContoroller($"{idol}02", HomeMotion, other.SetLoadedCharacterController));
            Run(other.SetLoadCharacterItem("IceCream", AttachPoint.RightHand, false));
            other.PlayMotion("221020401");
        }
        // Whatever is allocated while the motions start must be over before the measurement
        // begins.
        Frames(60);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(10)));
    }

    private MiniCharacter Enter() => new SceneObject("Figure", Scene).Add<MiniCharacter>();

    private void Control(string dressId, string type)
    {
        Run(figure.SetLoadCharacterAsset(dressId, false));
        Run(LoadCharacterContoroller(dressId, type, figure.SetLoadedCharacterController));
    }

    /// <summary>
    /// Advances frames until the routine has ended, so the caller can use its result at once.
    /// </summary>
    private void Run(IEnumerator routine)
    {
        var step = figure.StartStep(routine);
        FramesUntil(() => step.HasEnded);
    }
}
