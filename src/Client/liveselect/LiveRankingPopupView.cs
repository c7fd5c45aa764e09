/*
 * Loads rankings on demand: each tab has its own LiveRanking, which is filled when first shown and
 * then reused. Opening the view selects a tab, requests the player's data and runs LoadRanking,
 * the same path that a change of tab takes.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up with the best scores of a song, with a tab for each difficulty.</summary>
public sealed class LiveRankingPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private TabGroup tabGroup = null!;

    /// <summary>The rankings, in the order of the tabs.</summary>
    [FromScene] private LiveRanking[] liveRankings = [];
    [FromScene] private StandardText titleText = null!;
    [FromScene] private CanvasGroup canvasGroup = null!;
    private SelectMusicStruct music = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        music = context.SelectMusicStruct ?? music;
        titleText.Text = music.Title;
        // Difficulties count from 1 and tabs from 0: difficulty 2 opens tab 1, and Max maps a 0 to
        // the first tab.
        tabGroup.SelectedIndex = Math.Max(0, (int)context.DifficultyType - 1);
        // Has to precede LoadRanking, as CreateRanking takes the player from the cache to mark or
        // add the player's row.
        yield return APIHelper.SendOrFindCacheAsync("user/user", new UserStruct());
        yield return LoadRanking(tabGroup.SelectedIndex);
    }

    private void OnChangeTab(int index) => StartStep(LoadRanking(index));

    /// <summary>Shows the ranking of a difficulty. It is requested from the server only the first time.</summary>
    private IEnumerator LoadRanking(int index)
    {
        // Held across the yields and released when the iterator ends, also on the early exit.
        using var input = InputService.Instance.ScopeLock();
        for (var i = 0; i < liveRankings.Length; i++) liveRankings[i].Object.Active = i == index;
        // CreateRanking appends rows without removing old ones, so a second run would double them.
        if (liveRankings[index].IsLoaded || music.PlaymusicList.ListData.Find(playmusic => (int)playmusic.Difficulty == index + 1) is not { } playmusic)
            yield break;
        // Hidden until CreateRanking ends, which waits for the card picture of each row.
        canvasGroup.Alpha = 0;
        RankingStruct? ranking = null;
        yield return APIService.Instance.SendAsync("ranking/collect", new RankingStruct(playmusic.PlaymusicId), reply => ranking = reply);
        yield return liveRankings[index].CreateRanking(ranking!, playmusic);
        canvasGroup.Alpha = 1;
    }

    public sealed class Context : TivaneViewContext
    {
        public SelectMusicStruct? SelectMusicStruct;
        public DifficultyType DifficultyType = DifficultyType.Easy;

        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(),
            list => SelectMusicStruct = list.FindOrFirst(SelectMusicStruct?.MusicId));
    }
}
