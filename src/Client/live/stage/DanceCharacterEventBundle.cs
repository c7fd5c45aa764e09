using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The figures of the unit, and where each of them stands on the stage.</summary>
public sealed class DanceCharacterEventBundle : Component
{
    [FromScene] private Template? dancer;

    /// <summary>Where they stand: the leader next to the middle, and in front.</summary>
    [FromScene] private SceneObject? row;

    /// <summary>Between neighbours, and how far each stands behind for every unit aside.</summary>
    [FromScene] private float distance = 250;
    [FromScene] private float bend = 0.45f;

    /// <summary>By slot; empty ones have nobody.</summary>
    public List<DanceMiniCharacter?> MiniCharacterList { get; } = [];

    /// <summary>Brings the unit onto the stage; whoever has no figure in her dress stays away.</summary>
    /// <param name="start">Has the deck.</param>
    /// <param name="time">At which they begin to wait, in milliseconds.</param>
    public IEnumerator Initialize(LiveStartStruct? start, double time)
    {
        var deck = start?.LiveUserDeck;
        var slots = (deck?.LiveUserDeckSlotList?.ListData ?? []).Where(
            slot => AssetBundleService.Instance.IsExistAsset(MiniCharacterHelper.GetCharacterPath(slot.DressId)))
            .OrderBy(static slot => slot.SlotIndex).ToList();
        var places = slots.OrderBy(slot => Side(slot) * (slot.SlotIndex == deck!.LearderSlotIndex ? 0.5f : slot.SlotIndex)).ToList();
        foreach (var slot in slots) yield return Enter(slot, (places.IndexOf(slot) - (slots.Count - 1) / 2f) * distance, time);
    }

    /// <summary>Each stands at the side of the monitor that shows her: -1 for the left one.</summary>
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
