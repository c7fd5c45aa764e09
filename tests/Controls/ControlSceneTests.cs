/*
 * Opens a scene written as markup and checks that the attributes reach the controls, the layout
 * and the events between them. One large scene serves the whole test, and its steps build on each
 * other: the slider's event switches the toggles that later steps compare. The second half clones
 * controls to see which references follow the copy and which stay shared.
 */
using Tivane.Tests.Scenes;

namespace Tivane.Tests.Controls;

public sealed class ControlSceneTests : SceneTest
{
    [Fact]
    public void Scene_files_set_the_properties_of_controls_and_layout_groups()
    {
        // Both uses of this template add attributes to its Toggle, while size and mark come from
        // here.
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
        // The heights 40, 40, 20, 40 and 40 make 180, four gaps of -4 take away 16, and the
        // padding adds 20. The scroll bar doesn't count, as it ignores the layout.
        Assert.Equal(184, list.Transform.Size.Y);
        // These are the centres of the rows, measured from the top: the first is 10 of padding
        // plus half of 40, and the second lies 40 - 4 = 36 further down.
        Assert.Equal([-30, -66, -92, -118, -154], list.Children.Take(5).Select(child => child.Transform.Position.Y));
        var (a, b) = (list.Find("A")!.Get<Toggle>()!, list.Find("B")!.Get<Toggle>()!);
        Assert.Equal(new { IsOnA = true, HasMarkA = true, IsOnB = false, HasMarkB = false },
            new { IsOnA = a.IsOn, HasMarkA = a.Mark!.Active, IsOnB = b.IsOn, HasMarkB = b.Mark!.Active });
        // The limit of 4 cuts 'abcdef' to 'abcd', and the label shows a dot for each character
        // that is left.
        Assert.Equal(new { Shown = "●●●●", Text = "abcd" },
            new { Shown = list.Find("Name/Text")!.Get<PlainText>()!.Text, Text = list.Find("Name")!.Get<TextField>()!.Text });
        // The value is an index that starts at 0, so 1 selects the second option.
        Assert.Equal("June", list.Find("Month")!.Get<PlainText>()!.Text);

        // A cloned control refers to its own child objects, but stays in the same toggle group.
        var slider = list.Find("Volume")!.Clone().Get<Slider>()!;
        // The handle's anchor is the value's share of the range: (30 - 10) / (50 - 10) = 0.5.
        Assert.Equal(new { Value = 30f, Handle = 0.5f, OriginalHandle = 0.5f },
            new { slider.Value, Handle = slider.Handle!.AnchorMin.X, OriginalHandle = list.Find("Volume/Knob")!.Transform.AnchorMin.X });
        // 60 lies above the maximum and becomes 50. The clone's event still turns on toggle B of
        // the scene, and the shared group therefore turns A off.
        slider.Value = 60;
        Assert.Equal(new { Value = 50f, Handle = 1f, IsOnA = false, IsOnB = true },
            new { slider.Value, Handle = slider.Handle.AnchorMin.X, IsOnA = a.IsOn, IsOnB = b.IsOn });
        var copy = list.Find("A")!.Clone().Get<Toggle>()!;
        // The copy belongs to the same group, so turning it on turns B off.
        copy.IsOn = true;
        Assert.Equal(new { IsOnB = false, HasMark = true }, new { IsOnB = b.IsOn, HasMark = copy.Mark!.Active });
        Assert.NotSame(a.Mark, copy.Mark);
    }
}
