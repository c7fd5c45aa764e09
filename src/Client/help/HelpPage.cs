using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The help page of a screen, which lies over it until the player has understood.</summary>
public static class HelpPage
{
    /// <param name="path">A template with a <see cref="TutorialImageDescription"/>.</param>
    /// <returns>Its opening; none when the content has no such page.</returns>
    public static Step? Open(string path) =>
        TutorialService.GetImageDescriptionViewContext(path, hideGlobalMenu: false, Close) is { } context
            ? TutorialService.Instance.StartStep(PassingView.Open(context)) : null;

    /// <summary>Opens it for a player who has not seen it yet, and remembers that he has as soon as it is open.</summary>
    /// <returns>Both of it; none when there is nothing to show.</returns>
    public static Step? OpenOnce(string path, FlagType flag) =>
        !TutorialService.IsOnTutorialReadFlag(flag) && Open(path) is { } opening ? TutorialService.Instance.StartStep(Remember(opening, flag)) : null;

    private static IEnumerator Remember(Step opening, FlagType flag)
    {
        yield return opening;
        if (opening.IsCompleted && ViewService.Instance.GetView<TutorialImageDescriptionView>() is not null)
            yield return TutorialService.Instance.UpdateTutorialReadFlag(flag);
    }

    internal static void Close()
    {
        if (ViewService.Instance.GetView<TutorialImageDescriptionView>() is { } view) ViewService.Instance.RemoveView(view);
    }
}
