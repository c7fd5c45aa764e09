using QIR.CORVANTE;

namespace Tivane;

/// <summary>The help page of a screen, which lies over it until the player has understood.</summary>
public static class HelpPage
{
    /// <param name="path">A template with a <see cref="TutorialImageDescription"/>.</param>
    /// <param name="onDecision">Called when the player leaves the last page.</param>
    /// <returns>False when the content has no such page.</returns>
    public static bool Open(string path, Action? onDecision = null)
    {
        if (TutorialService.GetImageDescriptionViewContext(path, hideGlobalMenu: false, Close) is not { } context) return false;
        ViewService.Instance.AddView(context);
        return true;

        void Close()
        {
            if (ViewService.Instance.GetView<TutorialImageDescriptionView>() is { } view) ViewService.Instance.RemoveView(view);
            onDecision?.Invoke();
        }
    }

    /// <summary>Opens it for a player who has not seen it yet, and remembers that he has.</summary>
    public static void OpenOnce(string path, FlagType flag)
    {
        if (!TutorialService.IsOnTutorialReadFlag(flag)) Open(path, () => TutorialService.Instance.StartStep(TutorialService.Instance.UpdateTutorialReadFlag(flag)));
    }
}
