namespace Tivane;

/// <summary>Plays the song's effect timeline on the stage, and stops all animations and particles there during a pause.</summary>
public sealed class LiveEffectManager : Component
{
    private readonly LiveEffectRecorder liveEffectRecorder = new();
    private readonly List<ParticleSystem> particleSystems = new(64);
    private readonly List<(Animator Animator, float Speed)> animators = new(64);
    private LiveCyalumeController? cyalumeController;
    private LiveMonitorManager? monitorManager;

    /// <summary>Time of the song up to which the timeline has been played, in milliseconds.</summary>
    private long nowTime;
    private bool pauseFlag;
    private bool disableEffect;

    /// <param name="name">Path of the music, from which the name of the timeline's file is derived.</param>
    /// <param name="disable">
    /// Whether the player has switched the stage's particles off in the options. Then the timeline's animations don't play either.
    /// </param>
    public void Initialize(string name, bool disable)
    {
        disableEffect = disable;
        liveEffectRecorder.LoadLiveEffect(name);
    }

    public void Initialize(byte[] data, bool disable)
    {
        disableEffect = disable;
        liveEffectRecorder.LoadLiveEffect(data);
    }

    public void SetupMonitor(LiveMonitorManager manager) => monitorManager = manager;

    public void SetupCyalume(LiveCyalumeController controller) => cyalumeController = controller;

    public void UpdateTimer(long time)
    {
        var oldTime = nowTime;
        nowTime = time;
        if (pauseFlag || !liveEffectRecorder.IsOnLiveEffect(oldTime, time)) return;
        for (var i = 0; i < liveEffectRecorder.GetBeginLiveEffectListNum(); i++)
            if (liveEffectRecorder.GetBeginLiveEffectListAtom(i, out var atom)) Begin(atom);
    }

    public void Pause(bool sw)
    {
        if (pauseFlag == sw) return;
        pauseFlag = sw;
        liveEffectRecorder.Pause(sw);
        if (sw) PauseStage();
        else ResumeStage();
    }

    private void Begin(LiveEffectRecorder.LiveEffectAtom atom)
    {
        if (atom.IsAnime && !disableEffect && atom.LiveObject.Exists()) atom.LiveObject.Get<Animator>()?.CrossFade(atom.AnimeName, atom.Fade, 0);
        else if (atom.IsMonitor) monitorManager?.EffectCall(atom);
        else if (atom.IsCyalume) cyalumeController?.Set(atom.Index, atom.Param00, atom.Param01, atom.Param02);
    }

    private void PauseStage()
    {
        foreach (var root in Object.Scene.Roots)
        {
            root.CollectBelow(particleSystems);
            foreach (var animator in root.GetAllBelow<Animator>())
                if (animator.Speed != 0) animators.Add((animator, animator.Speed));
        }
        particleSystems.RemoveAll(static particles => !particles.IsPlaying);
        foreach (var particles in particleSystems) particles.Pause();
        foreach (var (animator, _) in animators) animator.Speed = 0;
    }

    private void ResumeStage()
    {
        foreach (var particles in particleSystems)
            if (particles.Exists()) particles.Play();
        foreach (var (animator, speed) in animators)
            if (animator.Exists()) animator.Speed = speed;
        particleSystems.Clear();
        animators.Clear();
    }
}
