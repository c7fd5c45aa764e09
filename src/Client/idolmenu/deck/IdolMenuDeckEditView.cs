/*
 * Fetches the player's decks and cards and hands them to IdolMenuDeckManager, which builds and
 * runs the pages. This class keeps only the frame around them: header and footer, the entrance,
 * repeat and exit animations, the help page and the way back to the idol menu. Loading happens in
 * OnViewDidLoad, while OnViewDidChange starts the entrance.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Screen on which the player edits the decks.</summary>
public sealed class IdolMenuDeckEditView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    private const IdolMenuHelper.AnimationType Screen = IdolMenuHelper.AnimationType.IdolMenu1;

    [FromScene] private IdolMenuDeckManager idolMenuDeckManager = null!;
    [FromScene] private Animator transitionAnimator = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        UserDeckList? decks = null;
        UserCardList? cards = null;
        // Both lists must have arrived before the pages are built, since each slot holds only a
        // card id that is looked up in the card list.
        yield return APIHelper.SideBySide(
            APIHelper.SendOrFindCacheAsync("deck/collect", new UserDeckList(), list => decks = list),
            APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), list => cards = list));
        yield return idolMenuDeckManager.InitializeDeck(decks!, cards!, context.SelectDeckIndex);
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        // Runs as a step of its own, so this handler ends without waiting for the animation.
        StartStep(PlayTransitionMotion());
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext) =>
        AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetBackOutAnimation(Screen));

    private IEnumerator PlayTransitionMotion()
    {
        // Holds input until the entrance has ended and the help page has been requested.
        using var input = InputService.Instance.ScopeLock();
        yield return AnimationHelper.WaitEndPlayAnimation(transitionAnimator, IdolMenuHelper.GetNextInAnimation(Screen));
        transitionAnimator.Play(IdolMenuHelper.GetRepeatAnimation(Screen));
        HelpPage.OpenOnce(FlagType.TUTORIAL_DECK);
    }

    private void OnChangeIdolMenu() => ViewService.Instance.ChangeView(new IdolMenuView.Context { IsBackAnim = true });

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_DECK);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Number of the deck that is shown first, from 1.</summary>
        public int SelectDeckIndex = 1;
    }
}
