/*
 * Fills the pop-up with a row for each idol in the context while the view loads, then plays the
 * reward sound once the view has been added. The rows' animator is switched on only through
 * ShowWhenOpen. The caller decides which idols appear; nothing is filtered here.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up with the idols whose friendship with the player has reached a new level, and what this unlocks.</summary>
public sealed class LiveResultIntimacyupPopupView : FramedPopupView, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private Template intimacyUnlockObject = null!;
    [FromScene] private SceneObject intimacyUnlockGroup = null!;

    /// <summary>Disabled until the opening animation of the pop-up has ended.</summary>
    [FromScene] private Animator intimacyAnimator = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        CharacterMstList idols = new();
        // The idol list is fetched before the rows are created, as each row looks up its idol's
        // name in it. Without a context no rows are created.
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", idols, reply => idols = reply);
        foreach (var character in viewLoadEvent.GetContext<Context>()?.LiveResultCharacterList ?? [])
            intimacyUnlockObject.Create<LiveResultIntimacyUnlockContent>(intimacyUnlockGroup).SetUnlockContent(character, idols);
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReward);
        ShowWhenOpen(() => intimacyAnimator.Enabled = true);
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        public List<LiveResultCharacterStruct> LiveResultCharacterList = [];

        /// <summary>
        /// Both sample idols share one story and one voice line. Only LevelAfter is set, because
        /// the rows don't read the level before the song.
        /// </summary>
        public override IEnumerator FillSample()
        {
            var opened = new UnLockScenarioList { ListData = [new() { Title = ScenarioSelectHelper.FirstStory.Title }] };
            var heard = new UnLockVoiceList { ListData = [new() { Title = "VoiceTitle0043" }] };
            LiveResultCharacterList = [.. new[] { "1",
                "2" }.Select(id => new LiveResultCharacterStruct
                {
                    CharacterId = id,
                    IntimacyUp = new() { LevelAfter = 2, UnLockScenarioList = opened, UnLockVoiceList = heard },
                })];
            yield break;
        }
    }
}
