using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Creates the dancers of a live and places them on the stage.</summary>
public sealed class DanceCharacterEventBundle : Component
{
    [FromScene] private Template? dancer;

    /// <summary>Parent object of all dancers, who stand in a row around its position.</summary>
    [FromScene] private SceneObject? row;

    /// <summary>Distance between neighbouring dancers, in units.</summary>
    [FromScene] private float distance = 250;

    /// <summary>How much further back a dancer stands for each unit of distance from the middle of the row.</summary>
    [FromScene] private float bend = 0.45f;

    /// <summary>The dancers by slot, counted from 0. An empty slot has null.</summary>
    public List<DanceMiniCharacter?> MiniCharacterList { get; } = [];

    /// <summary>Creates the dancers of the player's deck. An idol whose costume has no animated figure is left out.</summary>
    /// <param name="start">Contains the deck.</param>
    /// <param name="time">Time of the song, in milliseconds, at which the dancers start their waiting motion.</param>
    public IEnumerator Initialize(LiveStartStruct? start, double time)
    {
        var deck = start?.LiveUserDeck;
        var slots = (deck?.LiveUserDeckSlotList?.ListData ?? []).Where(
            slot => AssetBundleService.Instance.IsExistAsset(MiniCharacterHelper.GetCharacterPath(slot.DressId)))
            .OrderBy(static slot => slot.SlotIndex).ToList();
        // From left to right. The leader stands next to the middle, and on both sides the dancers with higher slots stand further outside.
        var places = slots.OrderBy(slot => Side(slot) * (slot.SlotIndex == deck!.LearderSlotIndex ? 0.5f : slot.SlotIndex)).ToList();
        foreach (var slot in slots) yield return Enter(slot, (places.IndexOf(slot) - (slots.Count - 1) / 2f) * distance, time);
    }

    /// <summary>
    /// Returns the side of the stage on which the slot's dancer stands: -1 for left, 1 for right. The monitor there shows the skill of the dancer's
    /// card.
    /// </summary>
    private static int Side(LiveUserDeckSlotStruct slot) => LiveMonitorManager.IsAtRight(slot.SlotIndex - 1) ? 1 : -1;

    private IEnumerator Enter(LiveUserDeckSlotStruct slot, float aside, double time)
    {
        var character = dancer!.Create<DanceMiniCharacter>(row!);
        character.Transform.LocalPosition = new(aside, 0, MathF.Abs(aside) * bend);
        while (MiniCharacterList.Count < slot.SlotIndex) MiniCharacterList.Add(null);
        MiniCharacterList[slot.SlotIndex - 1] = character;
        yield return character.Initialize(slot.DressId);
        character.InitMotion(time);
    }
}
