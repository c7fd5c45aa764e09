using System.Text;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Scenes;

public sealed class SceneCheckTests
{
    private static readonly HashSet<string> pictures = ["UI/skirt.png"];

    private readonly Dictionary<string, string> files = new()
    {
        ["UI/Cell.prefab"] = "<Object name='Cell'><SceneWidget /><Object name='Label'><Object name='Icon' /></Object><Object name='Second'><Object name='Icon' /></Object></Object>",
    };

    public SceneCheckTests() => SceneTypes.Register(typeof(SceneCheckTests).Assembly);

    [Theory]
    [InlineData("<SceneWidgt />", "there is no Component 'SceneWidgt'; did you mean 'SceneWidget'?")]
    [InlineData("<SceneTwin />", "there are 2 classes 'SceneTwin' (Tivane.Tests.Scenes.SceneCheckTests+One+SceneTwin, Tivane.Tests.Scenes.SceneCheckTests+Two+SceneTwin); files can name it when only one has that name")]
    [InlineData("<SceneWidget pictur='skirt.png' />", "no field 'pictur' in SceneWidget; did you mean 'picture'?")]
    [InlineData("<SceneWidget unmarked='1' />", "files can't set 'unmarked' in SceneWidget; mark it [FromScene] there")]
    [InlineData("<SceneWidget><Object /></SceneWidget>", "<Object> must stand beside <SceneWidget>, not inside it")]
    [InlineData("<SceneWidget count='many' />", "SceneWidget count: 'many' should be a whole number such as 3")]
    [InlineData("<SceneWidget day='Frday' />", "SceneWidget day: 'Frday' should be one of Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday; did you mean 'Friday'?")]
    [InlineData("<SceneWidget color='red' />", "SceneWidget color: 'red' is not a colour; write RRGGBB or RRGGBBAA.")]
    [InlineData("<SceneWidget single='1' />", "SceneWidget single: it is a record, not a single value; write it as an element inside")]
    [InlineData("<SceneWidget picture='skrt.png' />", "there is no TextAsset 'skrt.png'; did you mean 'skirt.png'?")]
    [InlineData("<SceneWidget picture='Cell.prefab' />", "SceneWidget picture: 'Cell.prefab' should be a TextAsset, not a template")]
    [InlineData("<SceneWidget cell='skirt.png' />", "SceneWidget cell: 'skirt.png' should be a template, a file that ends with .prefab")]
    [InlineData("<SceneWidget picture='comet.png' />", "there is no TextAsset 'comet.png'")]
    [InlineData("<SceneWidget picture='UI/comet.png' />", "there is no TextAsset 'UI/comet.png'; that folder has skirt.png")]
    [InlineData("<SceneWidget target='#Vew' />", "SceneWidget target: there is no object 'Vew' in this file; did you mean 'View'?")]
    [InlineData("<SceneWidget target='View' />", "SceneWidget target: 'View' should be a SceneObject of this file, such as #View")]
    [InlineData("<SceneWidget target='#Lane/Lable' />", "SceneWidget target: there is no 'Lable' in 'Lane'; did you mean 'Label'?")]
    [InlineData("<SceneWidget target='#Lane/Icon' />", "SceneWidget target: 'Icon' could be any of 2 objects in 'Lane'; write the path to it, such as Label/Icon")]
    [InlineData("<SceneWidget target='#Twin' />", "SceneWidget target: '#Twin' could be any of 2 objects, in the lines 5, 6; give each a name of its own")]
    [InlineData("<SceneWidget friend='#Twin2' />", "SceneWidget friend: 'Twin2' is no SceneWidget; it has CanvasGroup")]
    [InlineData("<SceneWidget clicked='#Lane.OnTip' />", "SceneWidget clicked: there is no method 'OnTip' on 'Lane' (SceneWidget); did you mean 'OnTap'?")]
    [InlineData("<SceneWidget clicked='Lane.OnTap' />", "SceneWidget clicked: 'Lane.OnTap' should be an object and a method, such as #TitleView.OnClickMenu or #TitleView.OnTab(2)")]
    [InlineData("<SceneWidget clicked='#Lane.OnTab' />", "SceneWidget clicked: OnTab needs an argument (Int32), and this event hands over none; write it behind the name, such as OnTab(2)")]
    [InlineData("<SceneWidget clicked='#Lane.OnTab(x)' />", "SceneWidget clicked: 'x' should be a whole number such as 3")]
    [InlineData("<Object position='1 2' />", "<Object> has no attribute 'position'; it takes name, active, layer, pos, rot, scale, size, anchor, pivot, inset; all else stands in a component inside")]
    [InlineData("<Object pos='left' />", "pos: 'left' should be two or three numbers such as 120 40 0, or one for all")]
    [InlineData("<Object anchor='topp' />", "anchor: 'topp' should be words such as top, bottom left, center, stretch or stretch top, or four shares of the parent: left bottom right top")]
    [InlineData("<Object anchor='stretch' size='100 50' />", "a stretched side takes its length from the parent; write 0 0 as size and the margins as inset")]
    [InlineData("<Object inset='10' />", "inset is for stretched sides; add anchor=\"stretch\", or write size and pos")]
    [InlineData("<Use name='A' />", "<Use> needs a template, such as template=\"Tivane/Common/Prefab/Button.prefab\"")]
    [InlineData("<Use template='Cel.prefab' />", "there is no template 'Cel.prefab'; did you mean 'Cell.prefab'?")]
    [InlineData("<Use template='Cell.prefab'><Set on='Labl' /></Use>", "there is no 'Labl' in 'Cell'; did you mean 'Label'?")]
    [InlineData("<Set />", "<Set> needs the name of an object of the template, such as on=\"Label\"")]
    public void A_mistake_is_told_with_its_line_and_its_mend(string line, string message)
    {
        files["UI/Test.scene"] = $"""
            <Scene>
              <Object name="View">
                {line}
                <Use template="Cell.prefab" name="Lane" />
                <Object name="Twin" />
                <Object name="Twin" />
                <Object name="Twin2"><CanvasGroup /></Object>
              </Object>
            </Scene>
            """;
        Assert.Equal([$"content/UI/Test.scene(3): {message}"], Check());
    }

    [Fact]
    public void All_mistakes_of_all_files_come_at_once_and_none_twice()
    {
        files["UI/Test.scene"] = "<Scene>\n<Use template='Bad.prefab' name='A' />\n<Use template='Bad.prefab' name='B'><SceneWidget friend='#A' target='#C/Gone' clicked='#A.OnGone' /></Use>\n<Use template='Broken.prefab' name='C'><Set on='Gone' /></Use>\n<SceneWidget />\n</Scene>";
        files["UI/Bad.prefab"] = "<Object>\n<NotWrittenYet onClick='#Some.Thing' />\n</Object>";
        files["UI/Broken.prefab"] = "<Object>\n<Object>\n</Object>";
        files["UI/Loop1.prefab"] = "<Object><Use template='Loop2.prefab' /></Object>";
        files["UI/Loop2.prefab"] = "<Object><Use template='Loop1.prefab' /></Object>";
        files["UI/Settings.asset"] = "<TivaneConfig\nIsProductoin='true' />";
        Assert.Equal([
            "content/UI/Bad.prefab(2): there is no Component 'NotWrittenYet'",
            "content/UI/Broken.prefab(3): ",
            "content/UI/Loop1.prefab(1): a template can't contain itself: UI/Loop2.prefab → UI/Loop1.prefab → UI/Loop2.prefab",
            "content/UI/Loop2.prefab(1): a template can't contain itself: UI/Loop1.prefab → UI/Loop2.prefab → UI/Loop1.prefab",
            "content/UI/Settings.asset(2): no field 'IsProductoin' in TivaneConfig; did you mean 'IsProduction'?",
            "content/UI/Test.scene(5): <SceneWidget> must stand inside an <Object> or <Use>",
        ], Check().Select(line => line.StartsWith("content/UI/Broken") ? line[..29] : line));
    }

    private List<string> Check() => [.. new SceneCheck()
        .Check([.. files.Select(file => new SourceFile(file.Key, "content/" + file.Key, Encoding.UTF8.GetBytes(file.Value)))], files.Keys.Concat(pictures).ToHashSet())
        .Select(problem => problem.ToString())];

    private static class One
    {
        private sealed class SceneTwin : Component;
    }

    private static class Two
    {
        private sealed class SceneTwin : Component;
    }
}
