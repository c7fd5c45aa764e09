namespace Tivane;

/// <summary>The sound that a control makes when it is used.</summary>
internal static class ClickSound
{
    public static void Play(Selectable control, bool isOn, SeId id)
    {
        if (isOn && control is { IsActive: true, IsInteractable: true } && SoundUlvoService.IsValid)
            SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)id);
    }
}
