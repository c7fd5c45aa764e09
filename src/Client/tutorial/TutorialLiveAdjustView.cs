using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Brings music and touches in line before the first live, while an idol says what to do.</summary>
public sealed class TutorialLiveAdjustView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler
{
    /// <summary>The options count in tenths of what the player sees.</summary>
    private const float Tenths = 10;

    [FromScene] private TutorialCharacterGuide characterGuide = null!;
    [FromScene] private TutorialCharacterGuide.GuideMessageContext[] beforeGuideMessageContext = [], afterGuideMessageContext = [];

    /// <summary>For who has measured nothing.</summary>
    [FromScene] private TutorialCharacterGuide.GuideMessageContext[] undecidedGuideMessageContext = [];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // What follows changes one of them.
        yield return APIHelper.SendOrFindCacheAsync("setting/get", new UserOptionSettingsStruct(PlatformHelper.PlatformType));
        yield return characterGuide.Setup(OnBeforeGuideEnd, beforeGuideMessageContext, "");
        characterGuide.Show();
    }

    private void OnBeforeGuideEnd()
    {
        characterGuide.Hide();
        var adjustment = new NotesHitAdjustmentPopupView.Context { IgnoresBackKey = true, OnClose = () => StartStep(End(undecidedGuideMessageContext)) };
        adjustment.OnDecide = value => StartStep(Decide(value, adjustment.IsMeasured));
        ViewService.Instance.AddView(adjustment);
    }

    private IEnumerator Decide(float value, bool isMeasured)
    {
        var options = OptionHelper.CreateUpdateUserOptionSettings();
        options.HitTestAdjustment = (int)(value * Tenths);
        yield return APIService.Instance.SendAsync("setting/update", options);
        yield return End(isMeasured ? afterGuideMessageContext : undecidedGuideMessageContext);
    }

    private IEnumerator End(TutorialCharacterGuide.GuideMessageContext[] messages)
    {
        yield return characterGuide.Setup(OnAfterGuideEnd, messages, "");
        characterGuide.Show();
    }

    /// <summary>The songs take this screen's place, and nothing else that may close it leads to them.</summary>
    private void OnAfterGuideEnd() =>
        TutorialService.Instance.StartStep(TutorialService.Instance.NextProgressViewCoroutine((int)TutorialProgress.LiveTimingAdjust, null));

    public sealed class Context : TivaneViewContext;
}
