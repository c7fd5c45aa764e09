namespace Tivane;

/// <summary>What is heard of a place for as long as it is seen, such as the night before a window.</summary>
public sealed class Ambience : Component
{
    private const int FadeMilliseconds = 800;

    /// <summary>A sound that goes on until it is stopped.</summary>
    [FromScene] private int seId;
    private SoundUlvoSePlayer? player;

    protected override void OnEnable()
    {
        if (!SoundUlvoService.IsValid) return;
        // On a player of the service, so that it can die away when the place has gone.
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
