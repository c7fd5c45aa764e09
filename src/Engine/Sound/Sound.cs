namespace Tivane.Engine;

/// <summary>
/// Plays all sounds of the game. With the real clock, a thread of its own writes samples to the output. With a manual clock, <see cref="Update"/>
/// does so at the beginning of each frame, so that a scripted run of the game always sounds the same.
/// </summary>
public sealed class Sound : IDisposable
{
    /// <summary>Samples per second in each channel.</summary>
    public const int Rate = 48000;

    /// <summary>Seconds between two refills of the voices' buffers. Much shorter than the sound that each buffer holds.</summary>
    private const double RoundTime = 0.01;

    private readonly Time time;
    private readonly bool usesDevice;
    private readonly bool isManual;
    private readonly Lock gate = new();
    private readonly AutoResetEvent wakeUp = new(false);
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

    /// <summary>Number of sounds that are playing, paused ones included.</summary>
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

    /// <summary>Records everything that is output from now on, until <see cref="StopRecording"/>.</summary>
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
        wakeUp.Set();
        thread?.Join();
        // Closes the files of sounds that are still playing.
        foreach (var voice in voices) voice.Free();
        // The streams are destroyed first, because closing the device would destroy those bound to it as well.
        foreach (var stream in streams) stream.Dispose();
        output?.Dispose();
        wakeUp.Dispose();
    }

    /// <summary>
    /// Makes the sound thread start its next round at once. Called for new sounds and recordings; the thread may be waiting without a time limit
    /// then. Changes of a playing sound, such as a pause, are applied in the next regular round.
    /// </summary>
    internal void Wake()
    {
        if (!isManual) wakeUp.Set();
    }

    internal void Update()
    {
        if (isManual && output is not null) Supply(isWoken: true);
    }

    /// <summary>
    /// Opens the audio device. This happens only with the first sound, because it takes long and would delay the game's first frame.
    /// </summary>
    private void Open()
    {
        if (output is not null) return;
        output = usesDevice && !isManual ? DeviceOutput.Open(Game.Device.IsDrawnByProcessor) : null;
        if (output is null && usesDevice && !isManual) Game.Log.Warning("No audio device was found, so the game has no sound.");
        output ??= new SilentOutput(isManual);
        // The output measures its time from this first call on.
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
        for (var isWoken = true; !isClosing;) isWoken = wakeUp.WaitOne(Supply(isWoken));
    }

    /// <returns>Milliseconds until the next call. -1: none is needed before <see cref="Wake"/>.</returns>
    private int Supply(bool isWoken)
    {
        // The voices' buffers are refilled every RoundTime seconds, or at once after Wake. Between that, only the positions of timed voices are read.
        var isRound = isWoken || Now >= nextRound;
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
        var pause = output.Recording is null ? -1 : 5;
        foreach (var voice in voices)
        {
            if (voice.IsFree) continue;
            // Not done in the loop above: as long as the output is catching up with the time, its position is too low for the music clock.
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
        // A damaged file can cause any exception in the decoder. An uncaught exception on this thread would end the program.
        catch (Exception exception)
        {
            voice.Free();
            Game.Log.Warning($"A sound was stopped by an error: {exception.Message}");
        }
    }
}
