namespace Tivane;

/// <summary>What a pupil learns fills her gauge; each time it is full she reaches the next level.</summary>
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

    /// <summary>Five stars make a rank.</summary>
    private void ShowLevel()
    {
        level!.Text = $"Level {levels}";
        rank!.SelectedKey = ranks[Math.Min(levels / stars.Count, ranks.Length - 1)];
        for (var i = 0; i < stars.Count; i++) stars[i].IsOn = i < levels % stars.Count;
    }
}
