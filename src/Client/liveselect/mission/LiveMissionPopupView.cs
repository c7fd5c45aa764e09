/*
 * Chooses between two modes by the type of the context: browsing a song's missions in all
 * difficulties, or presenting the result of one play. OnViewDidLoad fills the pages and waits for
 * their pictures, and OnViewDidAdd then starts the reward sequence in result mode only. That
 * sequence ends in OpenAcceptPopup, either by itself or through OnClickSkip. The active state of
 * skipArea carries the mode from loading to the later steps.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A pop-up with the missions of a song. If it is opened after the song, it animates the missions just completed and then shows their rewards.
/// </summary>
public sealed class LiveMissionPopupView : FramedPopupView, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private TabImageToggleGroup tabGroup = null!;

    /// <summary>The missions of each difficulty, in the order of the tabs.</summary>
    [FromScene] private LiveMissionContents[] missionContents = [];
    [FromScene] private StandardText titleText = null!;
    [FromScene] private SceneObject skipArea = null!;

    /// <summary>Animates the missions that have just been completed, and then shows their rewards.</summary>
    private Step? rewarding;

    private LiveMissionContents Shown => missionContents[tabGroup.SelectedIndex];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // Without a context, the pop-up opens on the Easy tab with an empty title and no missions.
        var context = viewLoadEvent.GetContext<BaseContext>() ?? new();
        // Tabs count from 0 and difficulties from 1, so a difficulty with the value 3 selects the
        // tab with index 2.
        OnChangeTab(tabGroup.SelectedIndex = (int)context.DifficultyType - 1);
        var music = (context as LiveSelectContext)?.SelectMusicStruct;
        var finish = (context as LiveResultContext)?.LiveFinishStruct;
        titleText.Text = (context as LiveResultContext)?.Title ?? music?.Title ?? "";
        skipArea.Active = finish is not null;
        if (finish is not null)
        {
            // The result covers a single difficulty, so only its page is filled and only its tab
            // stays visible.
            tabGroup.VisibleOnlyTab(tabGroup.SelectedIndex);
            Shown.SetupContents(finish);
        }
        else
            for (var i = 0; i < Math.Min(missionContents.Length, music?.PlaymusicList.Count ?? 0); i++)
                missionContents[i].SetupContents(music!.PlaymusicList.ListData[i]);
        while (!Array.TrueForAll(missionContents, static page => page.IsInitialized)) yield return null;
    }

    /// <summary>
    /// Runs the sequence as a separate step and returns at once, without waiting for the
    /// animations.
    /// </summary>
    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        if (skipArea.Active) rewarding = StartStep(WaitStartPlayMissionClearAnimation());
        yield break;
    }

    private void OnChangeTab(int index)
    {
        for (var i = 0; i < missionContents.Length; i++) missionContents[i].SetContentVisibility(i == index);
    }

    private IEnumerator WaitStartPlayMissionClearAnimation()
    {
        // The rows start only after the opening animation of the pop-up has ended.
        yield return AnimationHelper.WaitEndAnimation(Popup.Animator, CommonPopup.OpenStateName);
        Shown.PlayContentsAnimation();
        while (!Shown.IsAnimations) yield return null;
        OpenAcceptPopup();
    }

    private void OnClickSkip()
    {
        // Must come before the rows are skipped: the waiting step would otherwise see that no
        // animation is running and open the rewards a second time.
        rewarding?.Stop();
        Shown.SkipContentsAnimations();
        OpenAcceptPopup();
    }

    private void OpenAcceptPopup()
    {
        skipArea.Active = false;
        StartStep(ItemAcceptPopupView.Open(Shown.Rewards, new() { BodyTextId = "Popup024" }));
    }

    public class BaseContext : TivaneViewContext
    {
        public DifficultyType DifficultyType = DifficultyType.Easy;
    }

    public sealed class LiveSelectContext : BaseContext
    {
        public SelectMusicStruct? SelectMusicStruct;

        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(),
            list => SelectMusicStruct = list.FindOrFirst(SelectMusicStruct?.MusicId));
    }

    public sealed class LiveResultContext : BaseContext
    {
        public LiveFinishStruct? LiveFinishStruct;
        public string Title = "";

        /// <summary>
        /// The title and difficulty are read only after the sample has finished, as they come from
        /// the start data held by the same result context.
        /// </summary>
        public override IEnumerator FillSample()
        {
            var result = new LiveResultView.Context();
            yield return result.FinishSample(finish => LiveFinishStruct = finish);
            (Title, DifficultyType) = (result.LiveStartStruct!.LiveMusic!.Title, result.LiveStartStruct.LiveMusic.Difficulty);
        }
    }
}
