using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// The end of the tutorial's first part. An idol says goodbye, and the player returns to the title screen to enter the game normally.
/// </summary>
public sealed class TutorialPart1CompleteView : TivaneViewBase, IUndisturbed, IViewDidLoadHandler
{
    [FromScene] private TutorialCharacterGuide characterGuide = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return characterGuide.Setup(static () => TutorialService.Instance.StartStep(GoToTitle()), null, "");
        characterGuide.Show();
    }

    private static IEnumerator GoToTitle()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return TutorialService.Instance.SetNextProgress((int)TutorialProgress.Part1Complete);
        UserService.Instance.StructCache.Clear();
        GlobalMenuService.Instance.DestroyGlobalMenu();
        ViewService.Instance.ChangeView(new TitleView.Context());
    }

    public sealed class Context : TivaneViewContext;
}
