namespace Tivane;

/// <summary>Shows the background of a story, and its stills: pictures of special moments that fill the stage.</summary>
public sealed class ScenarioBackgroundManager : Component, ScenarioPlayer.IScenarioCommandManager
{
    /// <summary>
    /// Default value of a script parameter. If the script leaves the parameter out, the corresponding value of the picture stays as it is.
    /// </summary>
    private const int Absent = int.MaxValue;

    [FromScene] private ScenarioClickedSkipManager skipManager = null!;
    [FromScene] private Image background = null!, still = null!;
    [FromScene] private ScenarioAnimation backgroundAnimator = null!;
    private ScenarioPicture? backgroundPicture, stillPicture;

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands =>
    [
        new("Background", new(CommandBackground, BackBackground)),
        new("AnimationBackground", new(CommandAnimationBackground, BackBackground)),
        new("ShowStill", new(CommandShowStill, BackStill)),
        new("HideStill", new(CommandHideStill, BackStill)),
    ];

    private ScenarioPicture Background => backgroundPicture ??= new(this, background, ScenarioHelper.GetBackgroundAssetPath);

    private ScenarioPicture Still => stillPicture ??= new(this, still, ScenarioHelper.GetStillAssetPath);

    public void Reset()
    {
        Background.Reset();
        Still.Reset();
        backgroundAnimator.Play(nameof(ScenarioAnimation.Type.None), true, 0);
    }

    private IScenarioCommanded? CommandBackground(int index, List<string> parameters, bool skip) =>
        Show(Background, index, parameters, nameof(CommandBackground));

    private IScenarioCommanded? CommandShowStill(int index, List<string> parameters, bool skip) => Show(Still, index, parameters, "CommandStill");

    private IScenarioCommanded? CommandHideStill(int index, List<string> parameters, bool skip)
    {
        Still.Hide();
        Still.Add(index).Enable = false;
        return null;
    }

    private IScenarioCommanded? CommandAnimationBackground(int index, List<string> parameters, bool skip)
    {
        var state = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandAnimationBackground));
        backgroundAnimator.Play(state, false, 0);
        Background.Add(index).AnimationType = state;
        return null;
    }

    private void BackBackground(int index) =>
        backgroundAnimator.Play(Background.Back(index)?.AnimationType ?? nameof(ScenarioAnimation.Type.None), true, 0);

    private void BackStill(int index) => Still.Back(index);

    /// <param name="reader">Name of the command, for the exception's message if a parameter can't be read.</param>
    private IScenarioCommanded? Show(ScenarioPicture picture, int index, List<string> parameters, string reader)
    {
        var id = ScenarioHelper.GetInt(parameters, 0, null, reader);
        var width = ScenarioHelper.GetInt(parameters, 1, Absent, reader);
        var height = ScenarioHelper.GetInt(parameters, 2, width, reader);
        var seconds = ScenarioHelper.GetInt(parameters, 3, 0, reader) / 1000f;
        // Parameter 4, the easing curve, is ignored: the picture always moves at a constant speed.
        var (pivotX, pivotY) = (ScenarioHelper.GetInt(parameters, 5, Absent, reader), ScenarioHelper.GetInt(parameters, 6, Absent, reader));
        var anchorY = ScenarioHelper.GetInt(parameters, 7, Absent, reader);
        var now = picture.Add(index);
        if (width != Absent && height != Absent) now.Scale = new(width / 100f, height / 100f, 1);
        if (pivotX != Absent && pivotY != Absent) now.Pivot = new(pivotX / 100f, pivotY / 100f);
        // On a screen wider than 4:3, only a horizontal strip of the picture is visible. anchorY selects it: 0 is the lowest strip, 100 the highest.
        // The aspect is height divided by width, so it is smaller on wider screens.
        if (anchorY != Absent)
            now.Position =
                new(0, (ScreenHelper.GetScreenAspect() / ScreenHelper.AspectRatioMax - 1) * (anchorY / 100f - 0.5f) * ScreenHelper.ScreenHeightMax, 0);
        if (id != 0)
        {
            (now.Id, now.Enable) = (id, true);
            picture.Show(id);
        }
        if (width != Absent && height != Absent || pivotX != Absent && pivotY != Absent || anchorY != Absent) picture.Move(now, seconds, skipManager);
        return null;
    }
}
