namespace Tivane;

/// <summary>Plays the sound effect of a control when the player uses it.</summary>
internal static class ClickSound
{
    public static void Play(Selectable control, bool isOn, SeId id)
    {
        if (isOn && control is { IsActive: true, IsInteractable: true } && SoundUlvoService.IsValid)
            SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)id);
    }
}
