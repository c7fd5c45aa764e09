namespace Tivane;

/// <summary>Shows a gauge that each lesson fills a little. When it is full, the idol reaches the next level and the gauge starts again.</summary>
public sealed class LessonRoom : Component
{
    private static readonly string[] ranks = ["C", "B", "A", "S"];

    [FromScene] private Gauge? gauge;
    [FromScene] private IShowsText? level;
    [FromScene] private ImageSelector? rank;
    [FromScene] private List<ImageToggle> stars = [];
    [FromScene] private Hopping? pupil;
    private int levels = 2;

    protected override void OnStart()
    {
        gauge!.OnMax = () =>
        {
            levels++;
            gauge.NowValue = gauge.MinValue;
            pupil!.Hop();
            ShowLevel();
        };
        gauge.SetText();
        ShowLevel();
    }

    private void OnLesson(int points) => gauge!.StartGaugeAnimation(points);

    /// <summary>Shows the level as a number, and as a rank with stars. Five stars make the next rank.</summary>
    private void ShowLevel()
    {
        level!.Text = $"Level {levels}";
        rank!.SelectedKey = ranks[Math.Min(levels / stars.Count, ranks.Length - 1)];
        for (var i = 0; i < stars.Count; i++) stars[i].IsOn = i < levels % stars.Count;
    }
}
