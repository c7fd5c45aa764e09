namespace QIR.CORVANTE;

/// <summary>Plays background music. It fades in, while the other players of the same mixer group fade out.</summary>
public sealed class SoundBgmPlayer : SoundPlayer
{
    [FromScene] private float fadeSecond = 2;

    private Step? fade;

    public override bool Play()
    {
        if (!base.Play()) return false;
        foreach (var player in SoundService.Instance.GetSoundPlayers(AudioMixerGroup))
            if (player != this) Fade(player, SoundHelper.FadeOutCoroutine(player, fadeSecond));
        Volume = 0;
        Fade(this, SoundHelper.FadeInCoroutine(this, fadeSecond));
        return true;
    }

    /// <summary>Starts a fade and stops the player's previous one: two fades at once would both change the volume.</summary>
    private void Fade(SoundPlayer player, System.Collections.IEnumerator routine)
    {
        if (player is not SoundBgmPlayer music)
        {
            StartStep(routine);
            return;
        }
        music.fade?.Stop();
        music.fade = music.StartStep(routine);
    }
}
