using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A place in a deck, or the supporter's beside it.</summary>
public sealed class LiveSelectDeckSlot : Component
{
    [FromScene] private SceneObject leaderIcon = null!;
    [FromScene] private Image image = null!;

    /// <summary>The card is there, or has no picture.</summary>
    public bool IsLoaded { get; private set; }

    /// <param name="path">The card's picture; none for an empty place.</param>
    /// <param name="isLeader">Whether she leads the deck.</param>
    public IEnumerator SetDeckSlot(string? path, bool isLeader)
    {
        leaderIcon.Active = isLeader;
        image.Object.Active = path is not null;
        if (path is not null) yield return image.Load(path);
        IsLoaded = true;
    }
}
