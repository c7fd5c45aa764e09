/*
 * Builds a gauge for each entry of the finished song's character list and runs their counts side
 * by side. SetResultIntimacy must have finished first, since it fills the gauges and the list of
 * idols with a new level. IntimacyTransisitonParameters then plays the animation, and
 * SkipIntimacyAnimation cuts it short. Both paths finish in End, which opens the pop-up only if
 * that list has entries.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The panel of the result screen that shows how the player's friendship with the idols of the deck grows.</summary>
public sealed class LiveResultIntimacy : Component
{
    private const string IntimacyInAnimationName = "IntimacyIn";

    /// <summary>Shows the friendship points for all idols together.</summary>
    [FromScene] private StandardText getIntimacyText = null!;
    [FromScene] private Template characterIntimacyObject = null!;
    [FromScene] private SceneObject characterIntimacyGroup = null!, skipArea = null!;
    [FromScene] private Animator animator = null!;
    private readonly List<LiveResultCharacterIntimacy> characterIntimacyList = [];
    private List<LiveResultCharacterStruct> intimacyUpCharacterList = [];
    private Step? transition;

    public bool IsIntimacyUp => intimacyUpCharacterList.Count > 0;

    public IEnumerator SetResultIntimacy(LiveFinishStruct finish)
    {
        IntimacyLevelMstList levels = new();
        // The levels must have arrived before any gauge is set up, because a gauge indexes into
        // them as soon as it shows its first value.
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/intimacy-level-mst", levels, reply => levels = reply);
        var characters = finish.LiveResultCharacterList!.ListData;
        foreach (var character in characters)
        {
            var gauge = characterIntimacyObject.Create<LiveResultCharacterIntimacy>(characterIntimacyGroup);
            gauge.SetCharacterIntimacy(character, levels);
            characterIntimacyList.Add(gauge);
        }
        // Neighbouring entries can be of the same idol. Her points are added only once.
        getIntimacyText.SetTextParams(characterIntimacyList.Where((_, i) => i == 0 || characters[i].CharacterId != characters[i - 1].CharacterId)
            .Sum(static gauge => gauge.UpIntimacy));
        // An idol going from level 3 to 4 is kept, one staying at 3 is dropped, and an idol with
        // two entries appears once in the pop-up.
        intimacyUpCharacterList = [.. characters.Where(static character => character.IntimacyUp.Level != character.IntimacyUp.LevelAfter)
            .DistinctBy(static character => character.CharacterId)];
    }

    public void IntimacyTransisitonParameters()
    {
        skipArea.Active = true;
        transition = StartStep(TransisitonParameters());
    }

    public void SkipIntimacyAnimation()
    {
        // Stop first: the gauges report their end below, so a running step would leave its waiting
        // loop and call End again, adding a second pop-up.
        transition?.Stop();
        AnimationHelper.SkipAnimation(animator, IntimacyInAnimationName);
        foreach (var gauge in characterIntimacyList) gauge.UpdateSkipParameter();
        End();
    }

    private IEnumerator TransisitonParameters()
    {
        yield return AnimationHelper.WaitEndPlayAnimation(animator, IntimacyInAnimationName);
        // Only the gauge with the longest count plays ticking sounds.
        var loudest = characterIntimacyList.MaxBy(static gauge => gauge.UpIntimacy);
        // Each call starts a step of its own and returns at once, so the loop below has to poll
        // the gauges.
        foreach (var gauge in characterIntimacyList) gauge.TransitionIntimacy(isPlaySe: gauge == loudest);
        while (!characterIntimacyList.TrueForAll(static gauge => gauge.IsEndTransition)) yield return null;
        End();
    }

    private void End()
    {
        skipArea.Active = false;
        if (IsIntimacyUp) ViewService.Instance.AddView(new LiveResultIntimacyupPopupView.Context { LiveResultCharacterList = intimacyUpCharacterList });
    }
}
