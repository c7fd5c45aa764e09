/*
 * Displays the figures of a play from the context, without asking the server; the rank is
 * calculated here from the song's own table of score limits. The next button leads to the song
 * selection and passes on the same song and difficulty.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What the player has made of a song.</summary>
public sealed class LiveResultView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private StandardText? title;
    [FromScene] private StandardText? score;
    [FromScene] private StandardText? maxCombo;

    /// <summary>Perfect, great, good, miss.</summary>
    [FromScene] private List<StandardText> counts = [];

    /// <summary>Shows the letter of the rank.</summary>
    [FromScene] private ImageSelector? rank;
    [FromScene] private Image? jacket, level;
    [FromScene] private StandardText? difficulty;
    private Context? context;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>()!;
        var music = context.LiveStartStruct?.LiveMusic;
        title!.Text = music?.Title ?? "";
        score!.Text = $"{context.Score:N0}";
        maxCombo!.Text = $"{context.MaxCombo}";
        // Same order as the texts in counts, which may hold at most four; with fewer, the last
        // numbers aren't shown.
        int[] numbers = [context.Perfect, context.Great, context.Good, context.Miss];
        for (var i = 0; i < counts.Count; i++) counts[i].Text = $"{numbers[i]}";
        // With limits of 1000 for one rank and 5000 for a higher one, a score of 3000 passes only
        // the first. Max compares the enum values, so the order of the rows doesn't matter. No
        // song or no limit reached gives None.
        rank!.SelectedKey = RankOf(music, context.Score).ToString();
        // Without a song, the jacket, level and difficulty stay as the scene has them.
        if (music is null) yield break;
        level!.Color = ColorHelper.GetColor(ColorHelper.GetDifficultyColor(music.Difficulty), 255);
        difficulty!.TextId = LiveHelper.GetDifficultyTextId(music.Difficulty);
        yield return jacket!.Load(PathHelper.JacketNamePath(music.Icon));
    }

    /// <summary>The best rank whose score was reached.</summary>
    private static RankType RankOf(LiveMusicStruct? music, int score) =>
        (music?.LiveScoreRankList?.ListData ?? []).Where(row => score >= row.Score).Select(row => row.Rank).DefaultIfEmpty(RankType.None).Max();

    private void OnClickNextButton() => ViewService.Instance.ChangeView(new LiveSelectView.Context
    {
        MuiscId = context!.LiveStartStruct?.LiveMusic?.MusicId ?? "",
        DifficultyType = context.LiveStartStruct?.LiveMusic?.Difficulty ?? DifficultyType.Normal,
    });

    public class Context : TivaneViewContext
    {
        public LiveStartStruct? LiveStartStruct;
        public int Perfect;
        public int Great;
        public int Good;
        public int Miss;
        public int MaxCombo;
        public int Score;
    }
}
