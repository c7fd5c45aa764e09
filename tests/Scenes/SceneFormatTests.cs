/*
 * Builds scenes from text and checks the objects that result: field values, placement, template
 * instances, events, clones and settings. Tests put files into Files or pass a scene's text to
 * Open, then look objects up by path. Cell.prefab, added by the constructor, is the template that
 * most kinds of reference are tried on. SceneWidget records what it saw when it was created in
 * TextAtCreation and FriendAtCreation, and its method calls in Calls, so the tests can check order
 * as well as final values.
 */
using System.Numerics;

namespace Tivane.Tests.Scenes;

public sealed class SceneFormatTests : SceneTest
{
    /// <summary>
    /// The root refers to itself as #Cell and to its child as #Label; in an instance both must mean
    /// the objects of that instance, even after the root gets another name. There are two objects
    /// named Icon, one directly below the root and one below Label, so a path has to tell them
    /// apart.
    /// </summary>
    private const string Cell = """
        <Object name="Cell" size="240 64">
          <SceneWidget text="cell" friend="#Label" clicked="#Cell.OnTap" />
          <Object name="Icon"><SceneWidget count="1" /></Object>
          <Object name="Label" anchor="stretch"><SceneWidget text="label" /><Object name="Icon" /></Object>
        </Object>
        """;

    public SceneFormatTests() => Files["UI/Cell.prefab"] = Cell;

    [Fact]
    public void Fields_of_every_kind_are_set_before_components_are_created()
    {
        // View refers to Other and Lane, which come later in the text, so references can't be
        // resolved while reading from top to bottom.
        var scene = Open("""
            <Object name="View">
              <SceneWidget text="Hello, you" count="3" share="none" day="Friday" flags="Red Blue" color="FF000080" area="1 2 3 4" points="0 0, 10 5"
                           words="one two" target="#Other" friend="#Other" updater="#Other" friends="#Other #View" picture="skirt.png" cell="Cell.prefab">
                <single number="7" />
                <records from="#Lane" number="1" /><records icon="#Other" />
              </SceneWidget>
              <Object name="Other"><SceneMate picture="star.png" /></Object>
              <Use template="Cell.prefab" name="Lane" />
            </Object>
            """);
        var (view, other) = (scene.Find("View")!.Get<SceneWidget>()!, scene.Find("View/Other")!.Get<SceneMate>()!);
        // These were recorded during creation; a field set afterwards would be missing here.
        Assert.Equal(("Hello, you", other), (view.TextAtCreation, view.FriendAtCreation));
        Assert.Equal(new { Count = 3, Share = (float?)null, Day = DayOfWeek.Friday, Flags = SceneFlags.Red | SceneFlags.Blue },
            new { view.Count, view.Share, view.Day, view.Flags });
        // The last two digits of FF000080 are the alpha: hexadecimal 80 is 128, of 255.
        Assert.Equal(new { Color = new Color(1, 0, 0, 128 / 255f), Area = new Rect(1, 2, 3, 4) }, new { view.Color, view.Area });
        Assert.Equal([Vector2.Zero, new(10, 5)], view.Points);
        Assert.Equal(["one", "two"], view.Words);
        Assert.Equal(other.Object, view.Target);
        Assert.Equal(other, view.Friend);
        Assert.Equal(other, view.Updater);
        Assert.Equal([other, view], view.Friends);
        Assert.Equal(("UI/skirt.png", "star.png", "UI/Cell.prefab"), (view.Picture?.Path, other.Picture?.Path, view.Cell?.Path));
        Assert.Equal(7, view.Single?.Number);
        var lane = scene.Find("View/Lane")!;
        // Writing from="#Lane" fills Icon and Label of the record with the objects of those names
        // in Lane. The second record has no from, so Label stays null and Number 0.
        Assert.Equal([(1, lane.Find("Icon"), lane.Find("Label")!.Get<SceneWidget>()), (0, other.Object, null)],
            view.Records.Select(record => (record.Number, record.Icon, record.Label)));
    }

    /// <summary>
    /// The parent reaches from -400 to 400 and from -200 to 200. For 'top right' the pivot goes
    /// along with the anchor: 400 - 10 - 50 = 340 and 200 - 20 - 25 = 155. An inset gives left,
    /// bottom, right, top: '40 30 20 10' leaves 800 - 60 = 740 by 400 - 40 = 360, with the centre
    /// moved by 10 both ways. In the last case the written pivot wins, so the centre lies on the
    /// lower edge.
    /// </summary>
    [Theory]
    [InlineData("size='100 50'", 100, 50, 0, 0)]
    [InlineData("anchor='top right' pos='-10 -20' size='100 50'", 100, 50, 340, 155)]
    [InlineData("anchor='stretch'", 800, 400, 0, 0)]
    [InlineData("anchor='stretch' inset='40 30 20 10'", 740, 360, 10, 10)]
    [InlineData("anchor='stretch top' size='0 60' inset='10 0'", 780, 60, 0, 170)]
    [InlineData("anchor='left stretch' size='60 0'", 60, 400, -370, 0)]
    [InlineData("anchor='stretch center' size='60'", 800, 60, 0, 0)]
    [InlineData("anchor='0 0 0.5 1'", 400, 400, -200, 0)]
    [InlineData("anchor='bottom' pivot='0.5' size='100 50'", 100, 50, 0, -200)]
    public void Anchor_size_and_inset_place_an_object_in_its_parent(string attributes, float width, float height, float x, float y)
    {
        var scene = Open($"<Object name='Frame' size='800 400'><Object name='A' {attributes} /></Object>");
        var transform = scene.Find("Frame/A")!.Transform;
        Assert.Equal(new Vector2(width, height), transform.Size);
        // WorldPosition is the place of the pivot; adding the centre of Rect makes cases with
        // different pivots comparable.
        Assert.Equal(new Vector2(x, y), new Vector2(transform.WorldPosition.X, transform.WorldPosition.Y) + transform.Rect.Center);
    }

    [Fact]
    public void A_template_instance_can_change_the_properties_and_objects_of_its_template()
    {
        // Inside <Use>, the first SceneWidget changes the one of the template and the second is
        // added. <Set> does the same for an object within: Label keeps its text, gets a count and
        // a new child.
        var scene = Open("""
            <Object name="View" layer="Field"><SceneWidget friends="#Menu/Label #Menu #Plain" target="#Menu/Label/Icon" /></Object>
            <Use template="Cell.prefab" name="Menu" pos="5 6 7" rot="30" scale="2" anchor="top">
              <SceneWidget text="menu" /><SceneWidget text="second" />
              <Set on="Label" active="false"><SceneWidget count="9" /><Object name="New" /></Set>
            </Use>
            <Use template="Cell.prefab" name="Plain" />
            """);
        var (menu, plain) = (scene.Find("Menu")!, scene.Find("Plain")!);
        Assert.Equal(["menu", "second"], menu.Components.Cast<SceneWidget>().Select(widget => widget.Text));
        Assert.Same(menu.Find("Label"), menu.Get<SceneWidget>()!.Friend!.Object);
        Assert.Equal(new { Text = "label", Count = 9, Active = false },
            new { menu.Find("Label")!.Get<SceneWidget>()!.Text, menu.Find("Label")!.Get<SceneWidget>()!.Count, menu.Find("Label")!.Active });
        Assert.NotNull(menu.Find("Label/New"));
        // A single number for rot turns about Z, and one for scale counts for all three axes. The
        // size isn't written in the instance and comes from the template.
        Assert.Equal(new { Position = new Vector3(5, 6, 7), Angles = new Vector3(0, 0, 30), Scale = new Vector3(2), Size = new Vector2(240, 64) },
            new { menu.Transform.Position, menu.Transform.Angles, menu.Transform.Scale, menu.Transform.Size });
        // Plain is made after Menu, so it would show if the changes for Menu had reached the
        // template.
        Assert.Equal("cell", plain.Get<SceneWidget>()!.Text);
        Assert.Equal(0, plain.Find("Label")!.Get<SceneWidget>()!.Count);
        Assert.Null(plain.Find("Label/New"));
        var view = scene.Find("View")!;
        Assert.Equal([menu.Find("Label")!, menu, plain], view.Get<SceneWidget>()!.Friends.Select(friend => friend.Object));
        Assert.Same(menu.Find("Label/Icon"), view.Get<SceneWidget>()!.Target);
        Assert.Equal("Field", Layers.NameOf(view.Layer));
    }

    [Fact]
    public void Events_in_scene_files_call_methods_of_objects_and_of_template_instances()
    {
        var scene = Open("""
            <Object name="View">
              <SceneWidget clicked="#View.OnTab(2) #Lane/Label.OnTap #Lane.Active(false) #View.OnWidget(#Lane/Label) #View.OnLong" changed="#View.OnTab #View.OnTap" />
            </Object>
            <Use template="Cell.prefab" name="Lane"><SceneWidget clicked="#View.OnTap" /></Use>
            """);
        var (view, lane) = (scene.Find("View")!.Get<SceneWidget>()!, scene.Find("Lane")!.Get<SceneWidget>()!);
        // The template's own call and the one written in the instance both run: the instance adds
        // to the event and doesn't replace it.
        lane.Clicked.Invoke();
        Assert.Equal(new { LaneCalls = 1, ViewCalls = 1 }, new { LaneCalls = lane.Calls.Count, ViewCalls = view.Calls.Count });
        view.Calls.Clear();
        view.Clicked.Invoke();
        // OnTab has no argument in the file and receives the 5 of the event; OnTap takes none and
        // is called without it.
        view.Changed.Invoke(5);
        // OnLong goes on over several frames. Its "end" comes after the calls of Changed, so the
        // frames must pass before the list is compared.
        Frames(2);
        Assert.Equal(["tab 2", "widget Label", "begin", "tab 5", "tap", "end"], view.Calls);
        Assert.Equal(["tap"], lane.Friend!.Calls);
        Assert.False(lane.Object.Active);
    }

    [Fact]
    public void An_object_created_from_a_template_has_its_fields_set_before_OnCreate()
    {
        Files["UI/Variant.prefab"] =
            "<Use template='Cell.prefab' name='Variant'><SceneWidget text='variant' /><Use template='Cell.prefab' name='Inner' /></Use>";
        var variant = Loop.Assets.Load<Template>("UI/Variant.prefab");
        var host = new SceneObject("Host", Scene);
        // The callback runs before OnCreate. TextAtCreation still has length 0 then, which gives a
        // Count of 1; after OnCreate it would be "variant" and the Count 8.
        var made = variant.Create<SceneWidget>(host, widget => widget.Count = widget.TextAtCreation.Length + 1);
        Assert.Equal(new { TextAtCreation = "variant", Count = 1, FriendText = "label" },
            new { made.TextAtCreation, made.Count, FriendText = made.FriendAtCreation!.Text });
        Assert.True(made.IsActive);
        Assert.Equal("cell", made.Object.Find("Inner")!.Get<SceneWidget>()!.TextAtCreation);
        Assert.NotSame(made, variant.Create(Scene).Get<SceneWidget>());
        // The root of the template has no Camera, and the message must name the missing type.
        Assert.Contains("Camera", Assert.Throws<InvalidOperationException>(() => variant.Create<Camera>(host)).Message);
    }

    [Fact]
    public void A_cloned_object_refers_to_its_own_children_and_has_lists_and_events_of_its_own()
    {
        var scene = Open("""
            <Object name="Outside"><SceneWidget /></Object>
            <Use template="Cell.prefab" name="Source" pos="1 2 3" anchor="top">
              <SceneWidget words="a b" friends="#Outside #Source/Label" changed="#Outside.OnTab(3)"><records icon="#Source/Icon" /></SceneWidget>
            </Use>
            """);
        var (source, outside) = (scene.Find("Source")!.Get<SceneWidget>()!, scene.Find("Outside")!.Get<SceneWidget>()!);
        // Changes the source after it was built, so the copy has to come from its present state
        // and not from the file.
        source.Words.Add("c");
        var copy = source.Object.Clone(outside.Object).Get<SceneWidget>()!;
        Assert.Equal(outside.Object, copy.Object.Parent);
        Assert.Equal(new { source.Transform.Position, source.Transform.AnchorMin }, new { copy.Transform.Position, copy.Transform.AnchorMin });
        Assert.Equal(["a", "b", "c"], copy.Words);
        Assert.NotSame(source.Words, copy.Words);
        Assert.Same(copy.Object.Find("Label"), copy.FriendAtCreation!.Object);
        // References to objects outside stay as they are; those to objects inside the source move
        // to their counterparts in the copy.
        Assert.Equal([outside, copy.Friend!], copy.Friends);
        Assert.Same(copy.Object.Find("Icon"), copy.Records[0].Icon);
        copy.Clicked.Invoke();
        // The 3 written in the file takes precedence over the 0 that the event hands over.
        copy.Changed.Invoke(0);
        Assert.Equal(new { CopyCalls = 1, SourceCalls = 0, OutsideCall = "tab 3" },
            new { CopyCalls = copy.Calls.Count, SourceCalls = source.Calls.Count, OutsideCall = Assert.Single(outside.Calls) });
    }

    [Fact]
    public void A_throwing_property_setter_is_reported_and_the_rest_of_the_scene_is_built()
    {
        // The setter of fussy throws. The text is written behind it, so its value shows that the
        // remaining fields are still set.
        var scene = Open("<Object name='View'><Object name='A'><SceneWidget fussy='3' text='still set' /></Object></Object>");
        Assert.Equal("InvalidOperationException: 3 is not to my taste (setting Fussy of SceneWidget on View/A)", TakeFailure().Text);
        Assert.Equal("still set", scene.Find("View/A")!.Get<SceneWidget>()!.Text);
    }

    [Fact]
    public void Settings_files_can_refer_to_each_other()
    {
        // The settings classes live in another assembly than the test components and must be
        // registered before a file names them.
        SceneTypes.Register(typeof(TivaneConfig).Assembly);
        Files["TivaneConfigProvider.asset"] = "<TivaneConfigProvider configSource='Config/Sample.asset' />";
        Files["Config/Sample.asset"] = "<TivaneConfig Name='Sample' IsProduction='true' />";
        // Instance is read without loading its file first; the provider's reference then leads on
        // to the second file.
        Assert.Equal(("Sample", true), (TivaneConfigProvider.Instance!.Config!.Name, TivaneConfigProvider.Instance.Config.IsProduction));
        Assert.Equal("Config/Sample.asset", Loop.Assets.Load<TivaneConfig>("Config/Sample.asset").Path);
    }
}
