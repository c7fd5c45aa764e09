using Tivane.Tests.Scenes;

namespace Tivane.Tests.Controls;

public sealed class ControlSceneTests : SceneTest
{
    [Fact]
    public void Scene_files_set_controls_and_layout()
    {
        Files["UI/Choice.prefab"] = "<Object size='100 40'><Pane /><Toggle mark='#Tick' /><Object name='Tick' /></Object>";
        var scene = Open("""
            <Object name="View" size="400 300">
              <Pane /><ScrollView content="#List" movement="clamped" verticalBar="#Bar" />
              <Object name="List" anchor="top" size="400 0">
                <VerticalGroup spacing="-4" padding="0 10 0 10" align="top" /><ContentFitter vertical="preferred" /><ToggleGroup allowAllOff="true" />
                <Use template="Choice.prefab" name="A"><Toggle group="#List" isOn="true" /></Use>
                <Use template="Choice.prefab" name="B"><Toggle group="#List" /><LayoutElement minHeight="20" /></Use>
                <Object name="Volume" size="200 20">
                  <Slider value="30" max="50" min="10" handle="#Knob" onValueChanged="#B.SetQuietly(true)" />
                  <Object name="Knob" size="20 20"><Pane /></Object>
                </Object>
                <Object name="Name" size="200 40">
                  <Pane /><TextField label="#Text" text="abcdef" limit="4" kind="password" />
                  <Object name="Text" anchor="stretch"><PlainText /></Object>
                </Object>
                <Object name="Month" size="200 40"><Pane /><PlainText /><DropDown label="#Month" options="May, June, July" value="1" /></Object>
                <Object name="Bar"><Scrollbar direction="up" /><LayoutElement ignoreLayout="true" /></Object>
              </Object>
            </Object>
            """);
        var list = scene.Find("View/List")!;
        Assert.Equal(184, list.Transform.Size.Y);
        Assert.Equal([-30, -66, -92, -118, -154], list.Children.Take(5).Select(child => child.Transform.Position.Y));
        var (a, b) = (list.Find("A")!.Get<Toggle>()!, list.Find("B")!.Get<Toggle>()!);
        Assert.Equal((true, true, false, false), (a.IsOn, a.Mark!.Active, b.IsOn, b.Mark!.Active));
        Assert.Equal(("●●●●", "abcd"), (list.Find("Name/Text")!.Get<PlainText>()!.Text, list.Find("Name")!.Get<TextField>()!.Text));
        Assert.Equal("June", list.Find("Month")!.Get<PlainText>()!.Text);

        // A copy has its own parts and stays in the same group.
        var slider = list.Find("Volume")!.Clone().Get<Slider>()!;
        Assert.Equal((30, 0.5f, 0.5f), (slider.Value, slider.Handle!.AnchorMin.X, list.Find("Volume/Knob")!.Transform.AnchorMin.X));
        slider.Value = 60;
        Assert.Equal((50, 1, false, true), (slider.Value, slider.Handle.AnchorMin.X, a.IsOn, b.IsOn));
        var copy = list.Find("A")!.Clone().Get<Toggle>()!;
        copy.IsOn = true;
        Assert.Equal((false, true), (b.IsOn, copy.Mark!.Active));
        Assert.NotSame(a.Mark, copy.Mark);
    }
}
