namespace Tivane.Engine;

/// <summary>
/// Plays one sound at a time on a <see cref="SoundStream"/>. The main thread requests changes such as a new volume; the sound thread writes samples
/// in advance, and after a change replaces those that have not been output yet. So changes are heard almost at once, in spite of the large buffer.
/// </summary>
internal sealed class Voice(Sound sound, SoundStream stream)
{
    /// <summary>
    /// Number of sound frames written in advance: 0.4 seconds. The sound thread can be delayed by that much, for example by a garbage collection,
    /// before the sound breaks off.
    /// </summary>
    private const int Lead = Sound.Rate * 2 / 5;

    /// <summary>
    /// Number of sound frames (5 ms) over which each change of volume is spread: long enough to avoid a click, and too short to be noticed as a fade.
    /// </summary>
    private const int Softening = Sound.Rate / 200;

    /// <summary>Number of sound frames (1 ms) between two computations of the volume. It is interpolated in between.</summary>
    private const int Stride = 48;

    private readonly Lock gate = new();
    private readonly MusicClock clock = new();
    private uint id;
    private IClipReader? reader;
    private int length;
    private int start;
    private bool isLoop;
    private float ratio = 1;

    // Positions in sound frames, counted from the start of this playing.
    private long written;
    private long end;
    private Ramp volume;
    private Ramp fade;
    private Ramp pause;

    // Requests of the main thread. The last two say that there are new ones, which the sound thread has not applied yet (see Change).
    private float wantedVolume;
    private int fadeFrames;
    private bool isPaused;
    private bool isStopping;
    private bool isFadeChanged;
    private bool isChanged;

    /// <summary>Whether a pause has been applied. No samples are written until the sound continues.</summary>
    private bool isPauseApplied;

    /// <summary>Whether all samples of the sound have been written. The output may still have to take the last ones.</summary>
    private bool isComplete;

    /// <summary>Whether no sound is playing on this voice, so that it can be used for another one.</summary>
    public bool IsFree { get; private set; } = true;

    /// <summary>Whether other code synchronises with the sound's position, which is then measured every millisecond.</summary>
    public bool IsTimed { get; private set; }

    /// <summary>
    /// Prepares the voice for a sound. Output begins with the next call of <see cref="Supply"/>. Returns the id of this playing for the other
    /// methods.
    /// </summary>
    public uint Start(AudioClip clip, in PlaySettings settings)
    {
        lock (gate)
        {
            // If the clip can't be opened, this throws while IsFree is still true, so the voice stays available.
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
            // A sound that begins in the middle of its clip gets a short fade-in, because it would begin with a click otherwise.
            fade = new(settings.FadeIn > 0 || start > 0 ? 0 : 1, 1, 0, Math.Max(settings.FadeIn, start > 0 ? Softening : 0));
            pause = new(1, 1, 0, 0);
            isPaused = isPauseApplied = isStopping = isFadeChanged = isChanged = isComplete = false;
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
        // IsOn would be wrong: it is false for a sound stopped without a fade, whose last 5 ms are still fading out.
        lock (gate) return !IsFree && id == playback && (isChanged && fadeFrames > 0 || fade.IsMovingAt(stream.Taken(written)));
    }

    /// <summary>Milliseconds of sound heard since the start.</summary>
    public double HeardBy(uint playback)
    {
        lock (gate) return IsOn(playback) ? Heard() / Sound.Rate * 1000 : 0;
    }

    /// <summary>Position in the sound that is heard now, in milliseconds.</summary>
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
            // If the sound is already fading out, only a shorter fade-out has an effect.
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

    /// <summary>Writes the next samples to the stream. Called only by the sound thread, or by the main thread if the clock is a manual one.</summary>
    /// <param name="scratch">Buffer with space for all samples that are written in advance.</param>
    public void Supply(float[] scratch)
    {
        lock (gate)
        {
            if (IsFree) return;
            if (isChanged) Change(scratch);
            var taken = stream.Taken(written);
            var wanted = (int)Math.Min(Lead * ratio - (written - taken), end - written);
            // The stream is refilled only when a quarter of it is used up, because few large writes cost much less than many small ones.
            if (wanted > 0 && !isPauseApplied && written - taken < Lead * ratio * 3 / 4)
                Write(scratch, Render(written, scratch.AsSpan(0, Math.Min(scratch.Length, wanted * 2))));
            if (written >= end && !isComplete)
            {
                stream.Complete();
                isComplete = true;
            }
            if (isComplete && stream.Taken(written) >= written) Free();
        }
    }

    /// <summary>Tells the music clock how many frames the output has taken.</summary>
    /// <param name="now">Seconds, from <see cref="Sound.Now"/>.</param>
    public void FollowOutput(double now)
    {
        lock (gate)
            if (!IsFree && !isPaused) clock.Read(stream.Taken(written), now, stream.Portion * ratio);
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

    /// <summary>
    /// Whether this playing has not ended. One that was stopped without a fade counts as ended, though its last 5 ms are still fading out.
    /// </summary>
    private bool IsOn(uint playback) => !IsFree && id == playback && !(isStopping && fadeFrames == 0);

    private double Heard() => clock.At(sound.Now, written);

    /// <summary>
    /// Applies requested changes of volume, pause and stop. Samples that have not been output yet are replaced by new ones with the changes.
    /// </summary>
    private void Change(float[] scratch)
    {
        isChanged = false;
        while (true)
        {
            var from = stream.Taken(written);
            var (oldVolume, oldFade, oldPause, oldEnd) = (volume, fade, pause, end);
            volume = new(volume.At(from), wantedVolume, from, Softening);
            if (isFadeChanged) fade = new(fade.At(from), 0, from, Math.Max(fadeFrames, Softening));
            pause = new(pause.At(from), isPaused ? 0 : 1, from, Softening);
            if (isStopping) end = Math.Min(end, from + Math.Max(fadeFrames, Softening));
            // A paused sound is silent, so a stop ends it without its fade-out.
            if (isStopping && isPaused) end = Math.Min(end, from + Softening);
            var room = (int)Math.Min(Math.Min(Lead * ratio, scratch.Length / 2), end - from);
            if (isPaused) room = Math.Min(room, Softening);
            var count = Render(from, scratch.AsSpan(0, Math.Max(0, room) * 2));
            if (stream.Replace(written - from, scratch.AsSpan(0, count * 2)))
            {
                written = from + count;
                isComplete = isFadeChanged = false;
                if (isPauseApplied && !isPaused) clock.Resume(from);
                isPauseApplied = isPaused;
                return;
            }
            // The output took some of these samples in the meantime. The values are restored, and the changes computed again from the new position.
            (volume, fade, pause, end) = (oldVolume, oldFade, oldPause, oldEnd);
        }
    }

    private void Write(float[] scratch, int count)
    {
        if (count == 0)
        {
            // A damaged file can have fewer samples than its length says. The sound ends here then.
            end = written;
            return;
        }
        stream.Write(scratch.AsSpan(0, count * 2));
        written += count;
    }

    /// <summary>
    /// Reads the sound from a frame on and applies the volume. Has no side effects, as the same samples may have to be rendered again after a change.
    /// </summary>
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

    /// <summary>
    /// Returns the volume factor at a frame. Fades follow a quarter of a sine wave, which keeps the loudness constant when one sound fades into
    /// another.
    /// </summary>
    private float GainAt(long frame)
    {
        var faded = fade.At(frame);
        return volume.At(frame) * pause.At(frame) * (faded >= 1 ? 1 : MathF.Sin(faded * MathF.PI / 2));
    }
}
