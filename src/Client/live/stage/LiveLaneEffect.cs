namespace Tivane;

/// <summary>Plays the animations with which the lanes appear before the song, and disappear after it ("housing").</summary>
public sealed class LiveLaneEffect : Component, IUpdate
{
    [FromScene] private Animator? laneAnime;
    [FromScene] private string appearanceName = "laneAnimeStart";
    [FromScene] private string housingName = "laneAnimeEnd";
    private Action? onEnd;
    private Status laneStatus;

    public enum Status
    {
        None = 0,
        Appearance = 1,
        Wait = 2,
        Housing = 3,
        End = 4,
    }

    public bool IsSetUp => laneStatus == Status.Wait;

    public bool IsFinish => laneStatus == Status.End;

    public void AppearanceLaneAnime(Action callback) => Play(appearanceName, Status.Appearance, callback);

    public void HousingLaneAnime(Action callback) => Play(housingName, Status.Housing, callback);

    public void Update()
    {
        if (onEnd is not { } callback || laneAnime!.NormalizedTime() < 1) return;
        onEnd = null;
        // Appearance is followed by Wait, and Housing by End.
        laneStatus++;
        callback();
    }

    protected override void OnStart()
    {
        // The lanes stay at the first frame of their entry animation, where they are invisible, unless the animation has already been started.
        if (laneStatus != Status.None) return;
        laneAnime!.Play(appearanceName, 0, 0);
        laneAnime.Speed = 0;
    }

    private void Play(string state, Status status, Action callback)
    {
        (laneStatus, onEnd) = (status, callback);
        laneAnime!.Speed = 1;
        laneAnime.Play(state, 0, 0);
    }
}
