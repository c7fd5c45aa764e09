using System.Collections;

namespace Tivane;

/// <summary>The story reads on by itself.</summary>
public sealed partial class ScenarioPlayer
{
    /// <summary>Seconds that a page without a voice stays, and one with a voice after its end.</summary>
    [FromScene] private float nextScenarioWaitTime = 2, nextAfterVoiceWaitTime = 0.7f;

    private Step? autoPlayStep;

    private static bool IsVoicePlaying =>
        SoundUlvoService.IsValid && SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)).Exists(static player => player.IsPlaying);

    /// <summary>Switches it on and off.</summary>
    public void AutoPlayScenario()
    {
        if (autoPlayStep is not null)
        {
            StopAutoPlay();
            return;
        }
        sideMenu.SetAutoPlayImage(true);
        autoPlayStep = StartStep(AutoPlay());
    }

    public void StopAutoPlay()
    {
        sideMenu.SetAutoPlayImage(false);
        autoPlayStep?.Stop();
        autoPlayStep = null;
    }

    /// <summary>Taps where a reader would have finished.</summary>
    public IEnumerator AutoPlay()
    {
        IScenarioCommanded? last = null;
        while (true)
        {
            yield return Wait.Until(() => waitCommanded is { WaitType: ScenarioWaitType.Click, SkipType: ScenarioSkipType.Stop } && waitCommanded != last);
            last = waitCommanded!;
            if (IsVoicePlaying)
            {
                yield return Wait.While(static () => IsVoicePlaying);
                yield return Wait.Seconds(nextAfterVoiceWaitTime);
            }
            else
            {
                // Letters that come at once are read no faster.
                yield return Wait.Seconds(nextScenarioWaitTime + (last.AsksForTap ? scenarioMessageWindow.SecondsAheadOfReader : 0));
            }
            clickedInterrupt = true;
        }
    }
}
