namespace Tivane.Engine;

/// <summary>
/// Everything that is heard. With the real clock a thread of its own keeps the output supplied; with the manual clock that happens at the
/// beginning of each frame, so that a run sounds the same every time.
/// </summary>
public sealed class Sound : IDisposable
{
    /// <summary>Samples a second in each channel.</summary>
    public const int Rate = 48000;

    /// <summary>In seconds; far less than is written in advance.</summary>
    private const double RoundTime = 0.01;

    private readonly Time time;
    private readonly bool usesDevice;
    private readonly bool isManual;
    private readonly Lock gate = new();
    private readonly AutoResetEvent wish = new(false);
    private readonly float[] scratch = new float[Rate * 2];
    private Voice[] voices = [];
    private SoundStream[] streams = [];
    private SoundOutput? output;
    private Thread? thread;
    private double nextRound;
    private volatile bool isClosing;

    internal Sound(Time time, bool usesDevice)
    {
        (this.time, this.usesDevice) = (time, usesDevice);
        isManual = time.Source is ManualClock;
    }

    public CueSheets Sheets { get; } = new();

    /// <summary>How many sounds are being output.</summary>
    public int PlayingCount
    {
        get
        {
            var count = 0;
            foreach (var voice in voices)
                if (!voice.IsFree) count++;
            return count;
        }
    }

    internal double Now => time.RealMoment;

    public Playback Play(AudioClip clip, in PlaySettings settings)
    {
        Open();
        var voice = FreeVoice();
        try
        {
            var playback = new Playback(voice, voice.Start(clip, settings));
            Wake();
            return playback;
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException)
        {
            Game.Log.Warning($"A sound can't be played: {exception.Message}");
            return default;
        }
    }

    /// <summary>Keeps what is heard from now on, until <see cref="StopRecording"/>.</summary>
    public SoundRecording Record()
    {
        Open();
        var recording = new SoundRecording();
        lock (gate) output!.Recording = recording;
        Wake();
        return recording;
    }

    public void StopRecording()
    {
        lock (gate)
            if (output is not null) output.Recording = null;
    }

    public void Dispose()
    {
        isClosing = true;
        wish.Set();
        thread?.Join();
        // What still plays holds its file open.
        foreach (var voice in voices) voice.Free();
        // Closing the device would take them with it.
        foreach (var stream in streams) stream.Dispose();
        output?.Dispose();
        wish.Dispose();
    }

    /// <summary>Something is wanted of a sound, and should not wait for the thread's next round.</summary>
    internal void Wake()
    {
        if (!isManual) wish.Set();
    }

    internal void Update()
    {
        if (isManual && output is not null) Supply(isWished: true);
    }

    /// <summary>The device is opened by the first sound, or the first picture would wait for it.</summary>
    private void Open()
    {
        if (output is not null) return;
        output = usesDevice && !isManual ? DeviceOutput.Open(Game.Device.IsDrawnByProcessor) : null;
        if (output is null && usesDevice && !isManual) Game.Log.Warning("This machine has no sound; the game goes on without.");
        output ??= new SilentOutput(isManual);
        // From here on it counts the time.
        output.Take(Now);
        if (isManual) return;
        thread = new(Run) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.Highest };
        thread.Start();
    }

    private Voice FreeVoice()
    {
        foreach (var voice in voices)
            if (voice.IsFree) return voice;
        var stream = new SoundStream(output!);
        var added = new Voice(this, stream);
        streams = [.. streams, stream];
        voices = [.. voices, added];
        return added;
    }

    private void Run()
    {
        for (var isWished = true; !isClosing;) isWished = wish.WaitOne(Supply(isWished));
    }

    /// <returns>After how many milliseconds it is wanted again; -1 for not before the next wish.</returns>
    private int Supply(bool isWished)
    {
        // The sounds that only need samples have time; those that are listened to for their time have none.
        var isRound = isWished || Now >= nextRound;
        bool isMore;
        double now;
        do
        {
            if (isRound)
                foreach (var voice in voices)
                    if (!voice.IsFree) Supply(voice);
            now = Now;
            lock (gate) isMore = output!.Take(now);
            isRound |= isMore;
        }
        while (isMore && !isClosing);
        if (isRound) nextRound = now + RoundTime;
        // Not in between: while an output makes up for lost time, it is behind.
        var pause = output.Recording is null ? -1 : 5;
        foreach (var voice in voices)
        {
            if (voice.IsFree) continue;
            if (isRound || voice.IsTimed) voice.FollowOutput(now);
            pause = voice.IsTimed || pause == 1 ? 1 : 5;
        }
        if (pause < 0) output.Rest();
        return pause;
    }

    private void Supply(Voice voice)
    {
        try
        {
            voice.Supply(scratch);
        }
        // Whatever a damaged file brings about: this thread's end would be the program's.
        catch (Exception exception)
        {
            voice.Free();
            Game.Log.Warning($"A sound breaks off: {exception.Message}");
        }
    }
}
