namespace Tivane.Engine;

/// <summary>
/// One sound on its way to the output. The main thread says what is wanted; the sound's own thread keeps the output supplied a little in
/// advance, and where something changes, it writes anew what has not been heard yet. So every change is smooth, and heard at once.
/// </summary>
internal sealed class Voice(Sound sound, SoundStream stream)
{
    /// <summary>How long a garbage collection or a busy machine may hold the thread up before it is heard.</summary>
    private const int Lead = Sound.Rate * 2 / 5;

    /// <summary>Long enough not to click, short enough not to be heard as a fade.</summary>
    private const int Softening = Sound.Rate / 200;

    /// <summary>Volumes are worked out once for so many frames, and drawn evenly in between.</summary>
    private const int Stride = 48;

    private readonly Lock gate = new();
    private readonly MusicClock clock = new();
    private uint id;
    private IClipReader? reader;
    private int length;
    private int start;
    private bool isLoop;
    private float ratio = 1;

    // All of these count the frames since the start.
    private long written;
    private long end;
    private Ramp volume;
    private Ramp fade;
    private Ramp pause;

    private float wantedVolume;
    private int fadeFrames;
    private bool isPaused;
    private bool isStopping;
    private bool isFadeChanged;
    private bool isChanged;
    private bool isHeld;
    private bool isComplete;

    /// <summary>Nothing plays on it, and it can be taken for another sound.</summary>
    public bool IsFree { get; private set; } = true;

    /// <summary>It is listened to for its time, which is then read every millisecond.</summary>
    public bool IsTimed { get; private set; }

    /// <summary>Readies it for a sound; the output begins with the next <see cref="Supply"/>.</summary>
    public uint Start(AudioClip clip, in PlaySettings settings)
    {
        lock (gate)
        {
            // One that can't be opened leaves the voice free.
            reader = clip.Open();
            IsFree = false;
            IsTimed = settings.IsTimed;
            length = clip.Frames;
            start = Math.Clamp(settings.StartFrame, 0, Math.Max(0, length - 1));
            isLoop = settings.Loop && length > 0;
            ratio = MathF.Pow(2, settings.Pitch / 1200);
            written = 0;
            end = isLoop ? long.MaxValue : length - start;
            wantedVolume = settings.Volume;
            volume = new(wantedVolume, wantedVolume, 0, 0);
            fadeFrames = 0;
            // A sound that begins in its middle would click like one that is cut.
            fade = new(settings.FadeIn > 0 || start > 0 ? 0 : 1, 1, 0, Math.Max(settings.FadeIn, start > 0 ? Softening : 0));
            pause = new(1, 1, 0, 0);
            isPaused = isHeld = isStopping = isFadeChanged = isChanged = isComplete = false;
            stream.Restart(ratio);
            clock.Restart(ratio);
            return ++id;
        }
    }

    public PlaybackStatus StatusOf(uint playback)
    {
        lock (gate) return !IsOn(playback) ? PlaybackStatus.Removed : clock.HasBegun ? PlaybackStatus.Playing : PlaybackStatus.Preparing;
    }

    public bool IsPausedAs(uint playback)
    {
        lock (gate) return IsOn(playback) && isPaused;
    }

    public bool IsFadingAs(uint playback)
    {
        lock (gate) return !IsFree && id == playback && (isChanged && fadeFrames > 0 || fade.IsMovingAt(stream.Heard(written)));
    }

    /// <summary>Milliseconds heard since the start.</summary>
    public double HeardBy(uint playback)
    {
        lock (gate) return IsOn(playback) ? Heard() / Sound.Rate * 1000 : 0;
    }

    /// <summary>The place in the sound that is heard now, in milliseconds.</summary>
    public double PositionOf(uint playback)
    {
        lock (gate)
        {
            if (!IsOn(playback) || !clock.HasBegun) return 0;
            var position = start + Heard();
            return (isLoop ? position % length : position) / Sound.Rate * 1000;
        }
    }

    public void Stop(uint playback, int fadeMilliseconds)
    {
        lock (gate)
        {
            var frames = (int)(fadeMilliseconds * (long)Sound.Rate / 1000);
            // What dies away already can only be hurried.
            if (!IsOn(playback) || isStopping && frames >= fadeFrames) return;
            isStopping = isFadeChanged = isChanged = true;
            fadeFrames = frames;
        }
    }

    public void SetPaused(uint playback, bool value)
    {
        lock (gate)
        {
            if (!IsOn(playback) || isPaused == value) return;
            isPaused = value;
            isChanged = true;
        }
    }

    public void SetVolume(uint playback, float value)
    {
        lock (gate)
        {
            if (!IsOn(playback) || wantedVolume == value) return;
            wantedVolume = value;
            isChanged = true;
        }
    }

    /// <summary>Keeps the output supplied. Only the sound's own thread calls it.</summary>
    /// <param name="scratch">Room for all that is written in advance.</param>
    public void Supply(float[] scratch)
    {
        lock (gate)
        {
            if (IsFree) return;
            if (isChanged) Change(scratch);
            var heard = stream.Heard(written);
            var wanted = (int)Math.Min(Lead * ratio - (written - heard), end - written);
            // Few large pieces cost much less than many small ones.
            if (wanted > 0 && !isHeld && written - heard < Lead * ratio * 3 / 4)
                Write(scratch, Render(written, scratch.AsSpan(0, Math.Min(scratch.Length, wanted * 2))));
            if (written >= end && !isComplete)
            {
                stream.Complete();
                isComplete = true;
            }
            if (isComplete && stream.Heard(written) >= written) Free();
        }
    }

    /// <summary>Tells the clock how far the output has come.</summary>
    /// <param name="now">Seconds on the clock of <see cref="Sound"/>.</param>
    public void FollowOutput(double now)
    {
        lock (gate)
            if (!IsFree && !isPaused) clock.Read(stream.Heard(written), now, stream.Portion * ratio);
    }

    public void Free()
    {
        lock (gate)
        {
            if (IsFree) return;
            IsFree = true;
            reader!.Dispose();
            reader = null;
        }
    }

    /// <summary>What has been stopped without a fade is over for whoever started it, though its last few samples still die away.</summary>
    private bool IsOn(uint playback) => !IsFree && id == playback && !(isStopping && fadeFrames == 0);

    private double Heard() => clock.At(sound.Now, written);

    /// <summary>Writes anew what has not been heard yet, with the changes from the next sample on.</summary>
    private void Change(float[] scratch)
    {
        isChanged = false;
        while (true)
        {
            var from = stream.Heard(written);
            var (oldVolume, oldFade, oldPause, oldEnd) = (volume, fade, pause, end);
            volume = new(volume.At(from), wantedVolume, from, Softening);
            if (isFadeChanged) fade = new(fade.At(from), 0, from, Math.Max(fadeFrames, Softening));
            pause = new(pause.At(from), isPaused ? 0 : 1, from, Softening);
            if (isStopping) end = Math.Min(end, from + Math.Max(fadeFrames, Softening));
            // A paused sound is over as soon as it is stopped.
            if (isStopping && isPaused) end = Math.Min(end, from + Softening);
            var room = (int)Math.Min(Math.Min(Lead * ratio, scratch.Length / 2), end - from);
            if (isPaused) room = Math.Min(room, Softening);
            var count = Render(from, scratch.AsSpan(0, Math.Max(0, room) * 2));
            if (stream.Replace(written - from, scratch.AsSpan(0, count * 2)))
            {
                written = from + count;
                isComplete = isFadeChanged = false;
                if (isHeld && !isPaused) clock.Resume(from);
                isHeld = isPaused;
                return;
            }
            // Some of it was output meanwhile, so it is worked out for a later beginning.
            (volume, fade, pause, end) = (oldVolume, oldFade, oldPause, oldEnd);
        }
    }

    private void Write(float[] scratch, int count)
    {
        if (count == 0)
        {
            // A sound that ends earlier than it said, as a damaged file does, must not be waited for.
            end = written;
            return;
        }
        stream.Write(scratch.AsSpan(0, count * 2));
        written += count;
    }

    /// <summary>The sound from a frame on, at its volume. Asking twice gives the same.</summary>
    private int Render(long from, Span<float> into)
    {
        var count = 0;
        while (count * 2 < into.Length)
        {
            var place = start + from + count;
            var read = reader!.Read((int)(isLoop ? place % length : place), into[(count * 2)..]);
            if (read == 0) break;
            count += read;
        }
        for (var done = 0; done < count; done += Stride) Scale(from + done, into.Slice(done * 2, Math.Min(Stride, count - done) * 2));
        return count;
    }

    private void Scale(long from, Span<float> samples)
    {
        var (first, last) = (GainAt(from), GainAt(from + samples.Length / 2));
        if (first == last)
        {
            if (first != 1) Samples.Scale(samples, first);
            return;
        }
        var step = (last - first) / (samples.Length / 2);
        for (var i = 0; i < samples.Length; i += 2)
        {
            var gain = first + step * (i / 2);
            samples[i] *= gain;
            samples[i + 1] *= gain;
        }
    }

    /// <summary>Fades follow a quarter of a circle: while two sounds cross, they are together as loud as each of them alone.</summary>
    private float GainAt(long frame)
    {
        var faded = fade.At(frame);
        return volume.At(frame) * pause.At(frame) * (faded >= 1 ? 1 : MathF.Sin(faded * MathF.PI / 2));
    }
}
