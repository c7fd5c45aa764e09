/*
 * Checks that a figure loaded during a screen transition is drawn on the ViewChange layer and
 * returns to its own UI layer when the view has finished loading. The view's context holds the
 * loading back until GoesOn is set.
 */
using Tivane.Tests.Views;

namespace Tivane.Tests.Characters;

public sealed class ViewChangeLayerTests : ViewTest
{
    [Fact]
    public void A_figure_is_on_the_layer_of_the_screen_transition_until_its_own_screen_is_open()
    {
        Loop.Assets.Mount(new FolderSource(Desktop.ProgramFolders.Content));
        Files["A.scene"] = "<Scene><Object name=\"View\"><TestView /><Object name=\"Figure\" layer=\"UI\"><MiniCharacter /><MiniCharacterViewChangeLayerHandler /></Object></Object></Scene>";
        var context = new TestView.Context { WaitsWhere = "loads" };
        var figure = Add("A", context).Object.GetBelow<MiniCharacter>()!;
        // Both the figure's object and a child within the dress are checked, because a dress
        // loaded later must take over the current layer too.
        Assert.Equal(["ViewChange", "ViewChange"], LayersAfter("101"));
        context.GoesOn = true;
        Frames(10);
        Assert.Equal(["UI", "UI"], Now());
        // A dress loaded after the transition must go straight to the UI layer.
        Assert.Equal(["UI", "UI"], LayersAfter("201"));

        string[] LayersAfter(string dress)
        {
            figure.StartStep(figure.SetLoadCharacterAsset(dress, false));
            FramesUntil(() => figure.Character?.Name == dress);
            return Now();
        }
        string[] Now() => [Layers.NameOf(figure.Object.Layer), Layers.NameOf(figure.Character!.Find("Figure")!.Layer)];
    }
}
