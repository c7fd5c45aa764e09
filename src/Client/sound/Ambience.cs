namespace Tivane;

/// <summary>Background sounds of a place, such as the night outside a window. They play for as long as the object is active.</summary>
public sealed class Ambience : Component
{
    private const int FadeMilliseconds = 800;

    /// <summary>Id of the sound effect. It has to be one that can be repeated endlessly.</summary>
    [FromScene] private int seId;
    private SoundUlvoSePlayer? player;

    protected override void OnEnable()
    {
        if (!SoundUlvoService.IsValid) return;
        // The player is created below the sound service, not below this object, so that the sound can fade out after this object has been removed.
        player = new SceneObject(nameof(Ambience), SoundUlvoService.Instance.Object).Add<SoundUlvoSePlayer>();
        (player.CueName, player.Loop) = (SoundHelper.GetSeCueName(seId), true);
        var source = player.MivraAtomSource.Player;
        source.AttachFader();
        source.FadeInTime = source.FadeOutTime = FadeMilliseconds;
        player.Play();
        SoundUlvoService.Instance.StartStep(SoundHelper.ObservePlayedDestroy(player));
    }

    protected override void OnDisable()
    {
        if (player.Exists()) player.Stop();
        player = null;
    }
}
