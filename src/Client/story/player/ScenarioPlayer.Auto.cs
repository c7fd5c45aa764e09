using System.Collections;

namespace Tivane;

/// <summary>Automatic reading: the pages of a story turn without taps.</summary>
public sealed partial class ScenarioPlayer
{
    /// <summary>
    /// Seconds until a page turns automatically: the first after the text of a page without a voice, the second after the end of a page's voice.
    /// </summary>
    [FromScene] private float nextScenarioWaitTime = 2, nextAfterVoiceWaitTime = 0.7f;

    private Step? autoPlayStep;

    private static bool IsVoicePlaying =>
        SoundUlvoService.IsValid && SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)).Exists(static player => player.IsPlaying);

    /// <summary>Switches automatic reading of the story on or off.</summary>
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

    /// <summary>Turns each page of the story some time after its voice or, without one, its text has ended. Runs until it is stopped.</summary>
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
                yield return Wait.Seconds(nextScenarioWaitTime);
            }
            clickedInterrupt = true;
        }
    }
}
