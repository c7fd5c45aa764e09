namespace QIR.CORVANTE;

/// <summary>Music that fades in while the others of its group fade out.</summary>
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

    /// <summary>One fade at a time: two would pull the volume to and fro.</summary>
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
