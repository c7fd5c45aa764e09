using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the card in a slot of a deck, or the supporter's card beside the deck.</summary>
public sealed class LiveSelectDeckSlot : Component
{
    [FromScene] private SceneObject leaderIcon = null!;
    [FromScene] private Image image = null!;

    /// <summary>Whether the card's picture has finished loading, or the slot is empty.</summary>
    public bool IsLoaded { get; private set; }

    /// <param name="path">Path of the card's picture; null for an empty slot.</param>
    /// <param name="isLeader">Whether the card is the deck's leader, whose leader skill is active. It is marked with an icon.</param>
    public IEnumerator SetDeckSlot(string? path, bool isLeader)
    {
        leaderIcon.Active = isLeader;
        image.Object.Active = path is not null;
        if (path is not null) yield return image.Load(path);
        IsLoaded = true;
    }
}
