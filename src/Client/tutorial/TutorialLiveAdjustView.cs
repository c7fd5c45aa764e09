using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The tutorial step before the first song, in which the player adjusts the timing between music and touches. An idol explains it.</summary>
public sealed class TutorialLiveAdjustView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler
{
    /// <summary>The stored option is ten times the value that the player sees.</summary>
    private const float StoredScale = 10;

    [FromScene] private TutorialCharacterGuide characterGuide = null!;
    [FromScene] private TutorialCharacterGuide.GuideMessageContext[] beforeGuideMessageContext = [], afterGuideMessageContext = [];

    /// <summary>What the idol says if the player hasn't measured the timing.</summary>
    [FromScene] private TutorialCharacterGuide.GuideMessageContext[] undecidedGuideMessageContext = [];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // The options have to be loaded here, as Decide changes one of them.
        yield return APIHelper.SendOrFindCacheAsync("setting/get", new UserOptionSettingsStruct(PlatformHelper.PlatformType));
        yield return characterGuide.Setup(OnBeforeGuideEnd, beforeGuideMessageContext, "");
        characterGuide.Show();
    }

    private void OnBeforeGuideEnd()
    {
        characterGuide.Hide();
        var adjustment = new NotesHitAdjustmentPopupView.Context { IgnoresBackKey = true, OnClose = () => StartStep(End(undecidedGuideMessageContext)) };
        adjustment.OnDecide = value => StartStep(Decide(value, adjustment.IsMeasured));
        // Without the pop-up, the player goes on as if they had closed it.
        StartStep(PassingView.Open(adjustment, adjustment.OnClose));
    }

    private IEnumerator Decide(float value, bool isMeasured)
    {
        var options = OptionHelper.CreateUpdateUserOptionSettings();
        options.HitTestAdjustment = (int)(value * StoredScale);
        yield return APIService.Instance.SendAsync("setting/update", options);
        yield return End(isMeasured ? afterGuideMessageContext : undecidedGuideMessageContext);
    }

    private IEnumerator End(TutorialCharacterGuide.GuideMessageContext[] messages)
    {
        yield return characterGuide.Setup(OnAfterGuideEnd, messages, "");
        characterGuide.Show();
    }

    /// <summary>Continues with the selection of a song. The step runs on the tutorial service, because the next screen closes this one.</summary>
    private void OnAfterGuideEnd() =>
        TutorialService.Instance.StartStep(TutorialService.Instance.NextProgressViewCoroutine((int)TutorialProgress.LiveTimingAdjust, null));

    public sealed class Context : TivaneViewContext;
}
