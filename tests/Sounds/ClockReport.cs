namespace Tivane.Tests.Sounds;

/// <summary>Differences between the music clock and the samples that are output, in milliseconds.</summary>
internal sealed record ClockReport(double Median, double NineInTen, double NinetyNinth, double Worst, bool HasSteppedBack)
{
    /// <summary>Plays a song with frames of 5 to 100 ms, while other threads keep half of the processor cores busy and allocate memory.</summary>
    public static ClockReport Measure(GameLoop game, double seconds)
    {
        var random = new Random(1);
        var readings = new List<(double Time, double Position)>();
        using var load = new Load();
        var recording = game.Sound.Record();
        var song = game.Sound.Play(Tone.Make(480, seconds + 1), new() { IsTimed = true });
        for (var end = game.Time.RealMoment + seconds; game.Time.RealMoment < end;)
        {
            game.RunFrame();
            var (before, position, after) = (game.Time.RealMoment, song.Position, game.Time.RealMoment);
            // Leaves out a reading during which this thread was interrupted: its position would belong to another time.
            if (after - before < 0.0002) readings.Add((after, position));
            Thread.Sleep(random.Next(5, 100));
        }
        game.Sound.StopRecording();
        song.Stop();
        return Compare(readings, recording);
    }

    public override string ToString() =>
        $"median {Median:0.00} ms, 99th percentile {NinetyNinth:0.00} ms, worst {Worst:0.00} ms{(HasSteppedBack ? ", AND IT STEPPED BACK" : "")}";

    private static ClockReport Compare(List<(double Time, double Position)> readings, SoundRecording recording)
    {
        var samples = recording.Samples;
        var begin = 0;
        while (samples[begin * 2] == 0) begin++;
        // The device takes the samples in portions, some of them late, but plays them evenly. So the earliest portion tells when the first sample is
        // played.
        var start = recording.Portions.Where(portion => portion.Frame >= begin).Min(portion => portion.Time - (double)(portion.Frame - begin) / Sound.Rate);
        var errors =
            readings.Where(reading => reading.Position > 0).Select(reading => Math.Abs(reading.Position - (reading.Time - start) * 1000)).Order().ToList();
        var hasSteppedBack = readings.Zip(readings.Skip(1)).Any(pair => pair.Second.Position < pair.First.Position);
        return new(errors[errors.Count / 2], errors[errors.Count * 9 / 10], errors[(int)(errors.Count * 0.99)], errors[^1], hasSteppedBack);
    }

    private sealed class Load : IDisposable
    {
        private readonly Thread[] threads;
        private volatile bool isOver;

        public Load()
        {
            threads = [.. Enumerable.Range(0, Environment.ProcessorCount / 2).Select(_ => new Thread(Work) { IsBackground = true })];
            foreach (var thread in threads) thread.Start();
        }

        public void Dispose()
        {
            isOver = true;
            foreach (var thread in threads) thread.Join();
        }

        private void Work()
        {
            var kept = new byte[64][];
            for (var i = 0; !isOver; i++)
            {
                kept[i % kept.Length] = new byte[20_000];
                if (i % 1000 == 0) Thread.Sleep(1);
            }
        }
    }
}
