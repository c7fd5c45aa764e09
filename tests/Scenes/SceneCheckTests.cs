/*
 * Feeds small scene, template, settings and animation files to SceneCheck and compares the
 * reported problems, including file, line and wording. Tests put texts into the files dictionary
 * and then call Check, which encodes them and hands them over together with the names of known
 * pictures. The theories place one faulty line at a fixed position in a valid frame, so moving a
 * line of a frame changes the expected numbers. The facts cover what takes several files: cycles,
 * name clashes, broken templates and animations that don't fit their objects.
 */
using System.Text;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Scenes;

public sealed class SceneCheckTests
{
    /// <summary>
    /// Names that exist without any content to check. They let 'skirt.png' be found and be
    /// suggested for 'skrt.png', while no bytes are passed for it.
    /// </summary>
    private static readonly HashSet<string> pictures = ["UI/skirt.png"];

    /// <summary>
    /// xUnit creates a new instance for each test case, so files added by one case are gone in the
    /// next. Cell has two objects named Icon, under Label and under Second, which makes
    /// '#Lane/Icon' ambiguous, and its root carries the SceneWidget that '#Lane.OnTap' needs.
    /// </summary>
    private readonly Dictionary<string, string> files = new()
    {
        ["UI/Cell.prefab"] = "<Object name='Cell'><SceneWidget /><Object name='Label'><Object name='Icon' /></Object><Object name='Second'><Object name='Icon' /></Object></Object>",
    };

    /// <summary>
    /// Makes the components of this test assembly known by their short names. The class itself
    /// becomes known too, which the &lt;SceneCheckTests /&gt; case needs: it must be found and then
    /// refused because it is no Component.
    /// </summary>
    public SceneCheckTests() => SceneTypes.Register(typeof(SceneCheckTests).Assembly);

    /// <summary>
    /// Each case is a line and the full message for it. Where a similar name exists, the message
    /// suggests it, as 'skirt.png' for 'skrt.png'; 'comet.png' resembles nothing, so its message
    /// ends without a guess, or lists the folder if one was written.
    /// </summary>
    [Theory]
    [InlineData("<SceneWidgt />", "there is no Component 'SceneWidgt'; did you mean 'SceneWidget'?")]
    [InlineData("<SceneTwin />",
        "there are 2 classes 'SceneTwin'; write <Tivane.Tests.Scenes.SceneCheckTests+One+SceneTwin> or <Tivane.Tests.Scenes.SceneCheckTests+Two+SceneTwin>")]
    [InlineData("<SceneCheckTests />", "the class 'SceneCheckTests' must derive from Component, and not be abstract")]
    [InlineData("<SceneWidget pictur='skirt.png' />", "no field 'pictur' in SceneWidget; did you mean 'picture'?")]
    [InlineData("<SceneNeed friend='#Lane' />", "SceneNeed has no Template as its 'row'; write row=\"Name.prefab\", or let it be null in the class")]
    [InlineData("<SceneNeed row='Cell.prefab' />", "SceneNeed has no SceneWidget as its 'friend'; write friend=\"#Name\", or let it be null in the class")]
    [InlineData("<SceneWidget unmarked='1' />", "files can't set 'unmarked' in SceneWidget; mark it [FromScene] there")]
    [InlineData("<SceneWidget><Object /></SceneWidget>", "<Object> must stand beside <SceneWidget>, not inside it")]
    [InlineData("<Image><Label /></Image>", "<Label> must stand beside <Image>, not inside it")]
    [InlineData("<SceneWidget>Hello</SceneWidget>", "'Hello' stands in no field of SceneWidget; write it as one, such as text=\"…\"")]
    [InlineData("Hello", "'Hello' stands in no component; a text is shown by <Label text=\"…\" />")]
    [InlineData("<SceneWidget count='many' />", "SceneWidget count: 'many' should be a whole number such as 3")]
    [InlineData("<SceneWidget day='Frday' />",
        "SceneWidget day: 'Frday' should be one of Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday; did you mean 'Friday'?")]
    [InlineData("<SceneWidget color='red' />", "SceneWidget color: 'red' is not a colour; write RRGGBB or RRGGBBAA.")]
    [InlineData("<SceneWidget single='1' />", "SceneWidget single: it is a record, not a single value; write it as an element inside")]
    [InlineData("<SceneWidget picture='skrt.png' />", "there is no TextAsset 'skrt.png'; did you mean 'skirt.png'?")]
    [InlineData("<SceneWidget picture='Cell.prefab' />", "SceneWidget picture: 'Cell.prefab' should be a TextAsset, not a template")]
    [InlineData("<SceneWidget cell='skirt.png' />", "SceneWidget cell: 'skirt.png' should be a file that ends with .prefab")]
    [InlineData("<Image sprite='skirt' />", "Image sprite: 'skirt' should be a file that ends with .png")]
    [InlineData("<RawImage texture='Tivane/Common/Image/Frame/row.png' />",
        "RawImage texture: 'Tivane/Common/Image/Frame/row.png' shares its texture with other pictures; show it as a sprite, by an <Image>")]
    [InlineData("<SceneWidget picture='comet.png' />", "there is no TextAsset 'comet.png'")]
    [InlineData("<SceneWidget picture='UI/comet.png' />", "there is no TextAsset 'UI/comet.png'; that folder has skirt.png")]
    [InlineData("<SceneWidget target='#Vew' />", "SceneWidget target: there is no object 'Vew' in this file; did you mean 'View'?")]
    [InlineData("<SceneWidget target='View' />", "SceneWidget target: 'View' should be a SceneObject of this file, such as #View")]
    [InlineData("<SceneWidget target='#Lane/Lable' />", "SceneWidget target: there is no 'Lable' in 'Lane'; did you mean 'Label'?")]
    [InlineData("<SceneWidget target='#Lane/Icon' />",
        "SceneWidget target: 'Icon' could be any of 2 objects in 'Lane'; write the path to it, such as Label/Icon")]
    [InlineData("<SceneWidget target='#Twin' />", "SceneWidget target: '#Twin' could be any of 2 objects, in the lines 5, 6; give each a name of its own")]
    [InlineData("<SceneWidget friend='#Twin2' />", "SceneWidget friend: 'Twin2' is no SceneWidget; it has CanvasGroup")]
    [InlineData("<SceneWidget clicked='#Lane.OnTip' />", "SceneWidget clicked: there is no method 'OnTip' on 'Lane' (SceneWidget); did you mean 'OnTap'?")]
    [InlineData("<SceneWidget clicked='Lane.OnTap' />",
        "SceneWidget clicked: 'Lane.OnTap' should be an object and a method, such as #TitleView.OnClickMenu or #TitleView.OnTab(2)")]
    [InlineData("<SceneWidget clicked='#Lane.OnTab' />",
        "SceneWidget clicked: OnTab needs an argument (Int32), and this event hands over none; write it behind the name, such as OnTab(2)")]
    [InlineData("<SceneWidget clicked='#Lane.OnTap(1)' />", "SceneWidget clicked: OnTap takes no argument; leave (1) out")]
    [InlineData("<SceneWidget clicked='#Lane.OnTab(x)' />", "SceneWidget clicked: 'x' should be a whole number such as 3")]
    [InlineData("<Object position='1 2' />",
        "<Object> has no attribute 'position'; it takes name, active, layer, pos, rot, scale, size, anchor, pivot, inset; all else stands in a component inside")]
    [InlineData("<Object pos='left' />", "pos: 'left' should be two or three numbers such as 120 40 0, or one for all")]
    [InlineData("<Object anchor='topp' />",
        "anchor: 'topp' should be words such as top, bottom left, center, stretch or stretch top, or four shares of the parent: left bottom right top")]
    [InlineData("<Object anchor='stretch' size='100 50' />", "a stretched side takes its length from the parent; write 0 0 as size and the margins as inset")]
    [InlineData("<Object anchor='left right' />", "anchor: 'left right' should be one side; write stretch for both")]
    [InlineData("<Object name='A/B' />", "name: 'A/B' should be a name without /, which leads from name to name")]
    [InlineData("<Object layer='Ui' />", "no camera draws a layer 'Ui'; did you mean 'UI'?")]
    [InlineData("<Object inset='10' />", "inset is for stretched sides; add anchor=\"stretch\", or write size and pos")]
    [InlineData("<Use name='A' />", "<Use> needs a template, such as template=\"Tivane/Common/Prefab/Button.prefab\"")]
    [InlineData("<Use template='Cel.prefab' />", "there is no template 'Cel.prefab'; did you mean 'Cell.prefab'?")]
    [InlineData("<Use template='skirt.png' />", "'skirt.png' is no template; the file of one ends with .prefab")]
    [InlineData("<Use template='Cell.prefab'><Set on='Labl' /></Use>", "there is no 'Labl' in 'Cell'; did you mean 'Label'?")]
    [InlineData("<Set />", "<Set> needs the name of an object of the template, such as on=\"Label\"")]
    public void A_mistake_in_a_scene_file_is_reported_with_its_line_and_a_remedy(string line, string message)
    {
        files["UI/Test.scene"] = $"""
            <Scene>
              <Object name="View"><Canvas />
                {line}
                <Use template="Cell.prefab" name="Lane" />
                <Object name="Twin" />
                <Object name="Twin" />
                <Object name="Twin2"><CanvasGroup /></Object>
              </Object>
            </Scene>
            """;
        // Compares the whole list, so a second problem that merely follows from the first would
        // fail the case as well.
        Assert.Equal([$"content/UI/Test.scene(3): {message}"], Check());
    }

    [Theory]
    [InlineData("<Scene>\n<Object name='A>\n<Image color='FF0000' />\n</Object>\n</Scene>", 2,
        "the value of 'name' has no closing quotation mark, or one too many")]
    [InlineData("<Scene>\n<Object name='A' layer=UI />\n</Scene>", 2, "write layer=\"…\", with an equals sign and quotation marks")]
    [InlineData("<Scene>\n  <Object>\n    <Object>\n    <Object></Object>\n  </Object>\n</Scene>", 3,
        "<Object> has no end; write </Object> behind what it holds, or /> where it holds nothing")]
    [InlineData("<Scene><Object>\n<Image></Object>\n</Scene>", 2, "<Image> has no end; write </Image> behind what it holds, or /> where it holds nothing")]
    [InlineData("<Scene>\n<Object></object>\n</Scene>", 2, "</object> ends nothing; what is open here is <Object> of line 2")]
    [InlineData("<Scene>\n<Object\n<Canvas />\n</Object></Scene>", 2, "<Object lacks its >")]
    [InlineData("<Scene>\n<Object name='A'\nname='B' /></Scene>", 3, "'name' stands twice in <Object>")]
    [InlineData("<Scene>\n<Label text='Tom & Aki' /></Scene>", 2, "write &amp; for &")]
    [InlineData("<Scene>\n<Label text='I <3 you' /></Scene>", 2, "write &lt; for < in 'text'")]
    [InlineData("<Scene>\n<!-- one -- two --></Scene>", 2, "a remark can't contain --; write one dash")]
    [InlineData("<Object />\n<Object />", 2, "a file is one element with all else inside; <Object> stands behind its end")]
    [InlineData(" \n", 1, "the file is empty")]
    public void An_XML_error_is_reported_in_the_line_where_it_was_made(string text, int line, string message)
    {
        // The text is the entire file here, without a frame, so its line breaks give the expected
        // number directly.
        files["UI/Test.scene"] = text;
        Assert.Equal([$"content/UI/Test.scene({line}): {message}"], Check());
    }

    [Fact]
    public void Conflicts_between_scene_files_are_reported()
    {
        files["UI/Shop.scene"] = "<Scene>\n<Object name='Shop'><Object><Image /></Object></Object>\n<Object><Canvas /><Image /></Object></Scene>";
        files["UI/Sale/Shop.scene"] =
            "<Scene>\n<Object layer='Night'><Camera layers='Day Night' /></Object>\n<Object layer='Nigth' />\n<Object layer='Photograph' /></Scene>";
        files["UI/A.asset"] = "<TivaneConfigProvider\nconfigSource='B.asset' />";
        files["UI/B.asset"] = "<TivaneConfigProvider configSource='UI/A.asset' />";
        // C leads into the ring but is not part of it, so it is missing from the expected list.
        files["UI/C.asset"] = "<TivaneConfigProvider configSource='A.asset' />";
        files["UI/Deep.prefab"] = string.Concat(Enumerable.Repeat("<Object>\n", 3000)) + string.Concat(Enumerable.Repeat("</Object>", 3000));
        // The list is in the order of the paths, whatever the order in which files were added. A
        // ring is told once for each file in it, starting from that file. The clash of view names
        // concerns a file as a whole and so has no line number.
        Assert.Equal([
            "content/UI/A.asset(2): settings can't lead back to themselves: UI/A.asset → UI/B.asset → UI/A.asset",
            "content/UI/B.asset(1): settings can't lead back to themselves: UI/B.asset → UI/A.asset → UI/B.asset",
            "content/UI/Deep.prefab(201): objects lie more than 200 deep in each other here",
            "content/UI/Sale/Shop.scene(3): no camera draws a layer 'Nigth'; did you mean 'Night'?",
            "content/UI/Shop.scene: views are opened by their names, and UI/Sale/Shop.scene is a 'Shop' already; rename one of them",
            "content/UI/Shop.scene(2): without a canvas nothing draws the Image in 'Shop'; write <Canvas /> into it",
        ], Check());
    }

    [Fact]
    public void A_view_that_does_not_use_the_common_template_is_reported()
    {
        // The rule applies when this template is among the files. The other tests leave it out,
        // which is why a plain <Canvas /> passes there.
        files["Tivane/Common/Prefab/Screen.prefab"] = "<Object><Canvas /></Object>";
        files["UI/A.scene"] = "<Scene>\n<Use template='Tivane/Common/Prefab/Screen.prefab' name='A' />\n<Object name='B'><Canvas /></Object>\n<Object name='C'><Canvas sortingLayerName='Front' /></Object></Scene>";
        Assert.Equal(["content/UI/A.scene(3): other views may cover 'B'; begin it with <Use template=\"Tivane/Common/Prefab/Screen.prefab\" name=\"B\"> instead of <Object> and <Canvas />"], Check());
    }

    [Fact]
    public void A_scene_file_that_is_not_encoded_as_UTF_8_is_reported()
    {
        files["UI/Test.scene"] = "<Scene>\n<Object name='Caf\u00e9' /></Scene>";
        // Latin-1 writes é as the single byte E9. In UTF-8 that byte starts a sequence of three,
        // and the quotation mark after it can't continue one. Check encodes its texts as UTF-8, so
        // this test has to call SceneText.Read with bytes of its own.
        var bytes = Encoding.Latin1.GetBytes(files["UI/Test.scene"]);
        // Single also fails if the one bad byte leads to several errors.
        Assert.Equal((2, "this is no UTF-8 text; save the file as UTF-8"),
            Assert.Throws<SceneFormatException>(() => SceneText.Read("UI/Test.scene", bytes)).Errors.Select(error => (error.Line, error.Message)).Single());
    }

    [Fact]
    public void All_mistakes_of_all_files_are_reported_together_and_none_twice()
    {
        files["UI/Test.scene"] = "<Scene>\n<Use template='Bad.prefab' name='A' />\n<Use template='Bad.prefab' name='B'><SceneWidget friend='#A' target='#C/Gone' clicked='#A.OnGone' /></Use>\n<Use template='Broken.prefab' name='C'><Set on='Gone' /></Use>\n<SceneWidget />\n</Scene>";
        // The class is unknown, so its attribute can't be judged; the report is about the missing
        // component alone.
        files["UI/Bad.prefab"] = "<Object>\n<NotWrittenYet onClick='#Some.Thing' />\n</Object>";
        files["UI/Broken.prefab"] = "<Object>\n<Object>\n</Object>";
        // Both files of the ring are reported. Unlike the chain of settings files, the chain here
        // starts with the template that is used, so the report for Loop1 begins with Loop2.
        files["UI/Loop1.prefab"] = "<Object><Use template='Loop2.prefab' /></Object>";
        files["UI/Loop2.prefab"] = "<Object><Use template='Loop1.prefab' /></Object>";
        files["UI/Settings.asset"] = "<TivaneConfig\nIsProductoin='true' />";
        Assert.Equal([
            "content/UI/Bad.prefab(2): there is no Component 'NotWrittenYet'",
            "content/UI/Broken.prefab(1): <Object> has no end; write </Object> behind what it holds, or /> where it holds nothing",
            "content/UI/Loop1.prefab(1): a template can't contain itself: UI/Loop2.prefab → UI/Loop1.prefab → UI/Loop2.prefab",
            "content/UI/Loop2.prefab(1): a template can't contain itself: UI/Loop1.prefab → UI/Loop2.prefab → UI/Loop1.prefab",
            "content/UI/Settings.asset(2): no field 'IsProductoin' in TivaneConfig; did you mean 'IsProduction'?",
            "content/UI/Test.scene(5): <SceneWidget> must stand inside an <Object> or <Use>",
        ], Check());
    }

    /// <summary>
    /// Each case is a line and the start of its message. Several cases are well-formed and fail for
    /// what they mean: a length of 0.1 is shorter than the last key at 0.2, a state that loops
    /// never reaches its next one, and a second track for scale is refused even though its keys
    /// begin where the first track ends.
    /// </summary>
    [Theory]
    [InlineData("<State name='Open' next='Clse' />", "there is no state 'Clse'; did you mean 'Close'?")]
    [InlineData("<State name='Close' />", "there is a state 'Close' already, in line 2")]
    [InlineData("<State name='Open' lenght='1' />", "no field 'lenght' in State; did you mean 'length'?")]
    [InlineData("<State name='Open' like='Cloze' />", "there is no state 'Cloze' above; did you mean 'Close'?")]
    [InlineData("<State name='Open' length='0.1'><Track property='scale' keys='0:1 0.2:2' /></State>",
        "'Open' ends after 0.1 seconds, before its last key at 0.2")]
    [InlineData("<State name='Open' loop='true' next='Close' />", "'Open' loops and so never ends; leave out loop or next")]
    [InlineData("<State name='Open'><Trak /></State>", "<Trak> has no place in <State>; did you mean 'Track'?")]
    [InlineData("<Layer name='Face' like='Base' />", "only a state or a whole file can be like another")]
    [InlineData("<State name='Open'><Track property='scal' keys='0:1' /></State>",
        "Track: 'scal' should be one of pos, x, y, rot, scale, size, alpha, active, or a field such as Image.color; did you mean 'scale'?")]
    [InlineData("<State name='Open'><Track property='Imag.color' keys='0:1' /></State>", "Track: there is no Component 'Imag'; did you mean 'Image'?")]
    [InlineData("<State name='Open'><Track property='Image.colour' keys='0:1' /></State>", "Track: no field 'colour' in Image; did you mean 'color'?")]
    [InlineData("<State name='Open'><Track property='SceneWidget.clicked' keys='0:1' /></State>",
        "Track: SceneWidget clicked is nothing that can change over time")]
    [InlineData("<State name='Open'><Track property='Image.color' keys='0:red' /></State>", "Track: 'red' is not a colour; write RRGGBB or RRGGBBAA.")]
    [InlineData("<State name='Open'><Track property='Image.sprite' keys='0:skrt.png' /></State>", "there is no Sprite 'skrt.png'; did you mean 'skirt.png'?")]
    [InlineData("<State name='Open'><Track property='scale' keys='1 2' /></State>",
        "Track: '1 2' should be keys of a time in seconds and a value, such as 0:1 0.5:1.2")]
    [InlineData("<State name='Open'><Track property='scale' keys='0:1 0.5:2 0.2:3' /></State>", "Track: the key at 0.2 must stand before that at 0.5")]
    [InlineData("<State name='Open'><Track property='scale' keys='0:1 0.5:2' /><Track property='scale' keys='0.5:2 0.7:1' /></State>",
        "Track: scale has a track already; write all keys there, and an ease for each way from one to the next")]
    [InlineData("<State name='Open'><Track property='scale' ease='easOutBack' keys='0:1' /></State>", "Track ease: ")]
    [InlineData("<State name='Open'><Event call='On Shown' /></State>", "Event: 'On Shown' should be a method, such as OnShown or OnShown(2)")]
    [InlineData("<State name='Open' onLeave='Lockd = true' />", "onLeave: there is no parameter 'Lockd'; did you mean 'Locked'?")]
    [InlineData("<Go to='Close' />", "<Go> needs a condition, such as when=\"Locked\"; for what follows by itself write next")]
    [InlineData("<Go to='Close' when='Locked = yes' />", "'yes' should be true, false or a number")]
    public void A_mistake_in_an_animation_file_is_reported_with_its_line_and_a_remedy(string line, string message)
    {
        files["UI/Test.anim"] = $"<Animator><Bool name='Locked' />\n<State name='Close' />\n{line}\n</Animator>";
        // Compares the beginning because the case of the unknown ease gives just the first words
        // of its message. Assert.Single still demands exactly one problem.
        Assert.StartsWith($"content/UI/Test.anim(3): {message}", Assert.Single(Check()));
    }

    [Fact]
    public void An_animation_that_does_not_fit_its_objects_is_reported()
    {
        // The scale of Lane/Label and the call OnTab(2) fit and must stay silent. 'Lane/Lable',
        // the Image of Lane and OnTip don't exist. 'Gone/Any' lies in an instance whose template
        // is missing, so the missing template is reported and the track is not.
        files["UI/Test.anim"] = """
            <Animator like="Base.anim"><State name="Open"><Track on="Lane/Label" property="scale" keys="0:1" /><Track on="Lane/Lable" property="x" keys="0:1" /><Track on="Lane" property="Image.color" keys="0:FFFFFF" />
              <Track on="Gone/Any" property="x" keys="0:1" /><Event on="Lane" call="OnTab(2)" /><Event on="Lane" call="OnTip" /></State></Animator>
            """;
        // The track names no object, so it means the Animator's own, View. Test.anim takes it over
        // through like, and the report names Test.anim because that is the file the scene uses.
        files["UI/Base.anim"] = "<Animator><State name='Base'><Track property='alpha' keys='0:1' /></State></Animator>";
        // The shortest possible ring: one file that is like itself.
        files["UI/Round.anim"] = "<Animator like='Round.anim' />";
        files["UI/Test.scene"] = """
            <Scene><Object name="View">
              <Animator controller="Test.anim" />
              <Use template="Cell.prefab" name="Lane" /><Use template="Gone.prefab" name="Gone" />
            </Object></Scene>
            """;
        Assert.Equal([
            "content/UI/Round.anim(1): an animation can't be like itself: UI/Round.anim → UI/Round.anim",
            "content/UI/Test.scene(2): Test.anim changes alpha of 'View', which has no CanvasGroup or Graphic or Renderer",
            "content/UI/Test.scene(2): Test.anim changes 'Lane/Lable', and there is no 'Lable' in 'Lane'; did you mean 'Label'?",
            "content/UI/Test.scene(2): Test.anim changes Image.Color of 'Lane', which has no Image",
            "content/UI/Test.scene(2): Test.anim calls OnTip, and 'Lane' has no such method; did you mean 'OnTap'?",
            "content/UI/Test.scene(3): there is no template 'Gone.prefab'",
        ], Check());
    }

    /// <summary>
    /// Passes each file with two paths: the key, by which files refer to each other, and the same
    /// below content/, which begins a report. That is why a chain reads 'UI/A.asset → UI/B.asset'
    /// behind 'content/UI/A.asset'. The set of names joins the files with the pictures, so a
    /// reference to a picture can be resolved without its bytes.
    /// </summary>
    private List<string> Check() => [.. new SceneCheck()
        .Check([.. files.Select(file => new SourceFile(file.Key, "content/" + file.Key, Encoding.UTF8.GetBytes(file.Value)))],
        files.Keys.Concat(pictures).ToHashSet())
        .Select(problem => problem.ToString())];

    /// <summary>
    /// Both fields have types that don't allow null, which makes them required in scene files. Each
    /// of the two cases sets one field and expects a report for the other.
    /// </summary>
    private sealed class SceneNeed : Component
    {
        /// <summary>
        /// The null! merely quiets the compiler; the declared type stays non-nullable, and that is
        /// what the expected message refers to.
        /// </summary>
        [FromScene] public SceneWidget Friend = null!;
        [FromScene] public Template Row = null!;
    }

    /// <summary>
    /// One and Two each hold a class with the same short name. A tag &lt;SceneTwin&gt; then fits
    /// both, and the message offers the full names, in which + separates a nested class from the
    /// class around it.
    /// </summary>
    private static class One
    {
        private sealed class SceneTwin : Component;
    }

    private static class Two
    {
        private sealed class SceneTwin : Component;
    }
}
