/*
 * Writes cue sheets to memory with the content builder, reads them back with the game's reader and
 * checks the samples, either directly or in the recorded output of the game loop. Write returns
 * the sheet itself and puts compressed sounds into a separate stream, which Read gets as a
 * function that opens it. Damage is therefore tested in both places: a broken sheet may be refused
 * with InvalidDataException, while broken sound data must not disturb the game during playback.
 */
using Tivane.ContentBuilder;
using Tivane.Studio;

namespace Tivane.Tests.Sounds;

public sealed class CueSheetTests : GameTest
{
    [Fact]
    public void Compressed_sounds_keep_their_timing_and_loop_without_a_click()
    {
        var wave = Wave.OfSeconds(1.5);
        // At 480 Hz, 1.5 seconds hold exactly 720 periods, so the end of the wave continues
        // smoothly at its start. A click in the loop can then only come from packing or playback.
        for (var i = 0; i < wave.Length; i++) wave.Left[i] = wave.Right[i] = 0.5f * (float)Math.Sin(2 * Math.PI * 480 * i / Wave.Rate);
        using var stream = new MemoryStream();
        var bytes = CueSheet.Write([OpusPacker.Pack("once", wave, 128_000), OpusPacker.Pack("loop", wave, 128_000, loops: true)], stream);
        var sheet = CueSheet.Read("Test.acb", bytes, () => new MemoryStream(stream.ToArray()));
        Assert.Equal(["once", "loop"], sheet.CueNames);
        Assert.Equal(1500, sheet.LengthOf("once"));
        // An unknown cue has the length 0 and causes no exception.
        Assert.Equal(0, sheet.LengthOf("none"));

        var once = sheet.Find("once")!.Decode().Samples;
        // Compares sample by sample, so a delay of a few samples would already exceed the
        // tolerance. Both ends are left out.
        for (var i = 4800; i < wave.Length - 4800; i++) Assert.Equal(wave.Left[i], once[2 * i] / 32767f, 0.02f);

        var recording = Loop.Sound.Record();
        var playback = Loop.Sound.Play(sheet.Find("loop")!, new() { Loop = true });
        Frames(200);
        // After a change of its volume, the sound is decoded again from an earlier position.
        playback.SetVolume(0.5f);
        Frames(30);
        // Three seconds are two passes of the sound, so this measurement includes the place where
        // the loop starts over.
        Assert.Equal(0.5, Tone.Level(recording.Samples, 480, 0, 3), 0.005);
        Assert.Equal(0.25, Tone.Level(recording.Samples, 480, 3.35, 0.4), 0.005);
        Assert.True(Tone.Click(recording.Samples) < 0.05, $"The loop has a click of {Tone.Click(recording.Samples)}");
    }

    [Fact]
    public void Uncompressed_effects_are_read_unchanged_and_a_damaged_cue_sheet_is_reported()
    {
        // No stream is needed here, because uncompressed samples are kept in the sheet itself.
        var bytes = CueSheet.Write([new("a", 2) { Samples = [1, -2, 3, -4] }, new("b", 3) { Samples = [5, 6, 7], Channels = 1 }], null);
        var sheet = CueSheet.Read("Se.acb", bytes);
        Assert.Equal([1, -2, 3, -4], sheet.Find("a")!.Decode().Samples.ToArray());
        Assert.Equal(3, sheet.Find("b")!.Frames);
        // The last cut removes a single byte, so even the smallest loss at the end must be
        // noticed.
        foreach (var cut in (int[])[3, 12, bytes.Length - 1]) Assert.Throws<InvalidDataException>(() => CueSheet.Read("Se.acb", bytes[..cut]));
        Assert.Throws<InvalidDataException>(() => CueSheet.Read("Se.acb", [.. "no cue sheet"u8]));
    }

    [Fact]
    public void Damaged_sounds_end_early_and_do_not_stop_other_sounds()
    {
        var wave = Wave.OfSeconds(0.5);
        for (var i = 0; i < wave.Length; i++) wave.Left[i] = wave.Right[i] = 0.5f * (float)Math.Sin(2 * Math.PI * 480 * i / Wave.Rate);
        using var stream = new MemoryStream();
        var bytes = CueSheet.Write([OpusPacker.Pack("song", wave, 128_000)], stream);
        var packets = stream.ToArray();
        var random = new Random(3);
        random.NextBytes(packets);
        // The sheet stays intact in these cases: the sound data is missing, empty, random, or
        // random and cut off. Read must accept the sheet each time, and the trouble may only end
        // the sound.
        Func<Stream>[] damages =
            [() => throw new FileNotFoundException("gone"), () => new MemoryStream(), () => new MemoryStream(packets), () => new MemoryStream(packets[..900])];
        foreach (var damage in damages)
        {
            var sheet = CueSheet.Read("Test.acb", bytes, damage);
            foreach (var cue in sheet.CueNames) Loop.Sound.Play(sheet.Find(cue)!, new() { Loop = true });
            Loop.Sound.Play(sheet.Find("song")!, new());
            Frames(60);
        }
        // A loop without samples never gets any further, so this checks that it does not hold up
        // the frames.
        Loop.Sound.Play(new SampledClip([]), new() { Loop = true });
        // Changes single bytes of the cue sheet at random.
        for (var i = 0; i < 300; i++)
        {
            var wrong = (byte[])bytes.Clone();
            wrong[random.Next(8, wrong.Length)] = (byte)random.Next(256);
            CueSheet sheet;
            try
            {
                sheet = CueSheet.Read("Test.acb", wrong, () => new MemoryStream(stream.ToArray()));
            }
            catch (InvalidDataException)
            {
                // Refusing the sheet is a valid outcome. Any other exception fails the test, and a
                // sheet that is accepted must be playable.
                continue;
            }
            foreach (var cue in sheet.CueNames) Loop.Sound.Play(sheet.Find(cue)!, new());
            Frames(3, 0.2);
        }
        var recording = Loop.Sound.Record();
        Loop.Sound.Play(Tone.Make(480, 1), new());
        Frames(30);
        // The full level shows that the output still works and that no earlier sound adds
        // noticeably to this tone.
        Assert.Equal(0.5, Tone.Level(recording.Samples, 480, 0.05, 0.4), 0.01);
    }
}
