/*
 * Plays a generated movie on a mesh and checks status, time, frame number and pixels together. The
 * brightness of each picture tells its frame number, so the tests can prove that the picture on
 * the object is the one that ShownFrame names. SetFile comes before Play, and the first picture
 * appears only after further game frames.
 */
using SkiaSharp;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Sounds;

public sealed class MovieTests : GameTest
{
    /// <summary>A movie of two seconds. Each frame is a little brighter than the one before, with a red corner.</summary>
    private static readonly byte[] File = MovieWriter.Write(64, 32, 30, 2, (canvas, time) =>
    {
        // Frame n is drawn at n / 30 s, so its grey value is 4n: 60 for frame 15 and 236 for the
        // last frame, 59, which still fits in a byte.
        canvas.Clear(new SKColor((byte)(time * 120), (byte)(time * 120), (byte)(time * 120)));
        using var red = new SKPaint { Color = SKColors.Red };
        canvas.DrawRect(0, 0, 16, 16, red);
    });

    private readonly MovieController movie;
    private readonly MeshRenderer mesh;

    public MovieTests()
    {
        var monitor = new SceneObject("Monitor", Scene);
        mesh = monitor.Add<MeshRenderer>();
        movie = monitor.Add<MovieController>();
        // The mesh starts hidden, so a visible one shows that the movie itself has turned it on.
        mesh.Enabled = false;
    }

    [Fact]
    public void The_frames_of_a_movie_follow_its_own_time_and_are_shown_on_its_object()
    {
        movie.SetFile(() => new MemoryStream(File));
        Assert.Equal(MovieStatus.Stop, movie.Status);
        movie.Play();
        Assert.Equal(new { Status = MovieStatus.Preparing, Enabled = false, Time = 0L }, new { movie.Status, mesh.Enabled, movie.Time });
        Frames();
        Assert.Equal(new { Status = MovieStatus.Playing, Enabled = true }, new { movie.Status, mesh.Enabled });
        // The steps include one shorter than a movie frame (0.005 s) and one that skips twelve of
        // them (0.4 s).
        foreach (var seconds in (double[])[1 / 60.0, 1 / 60.0, 0.1, 0.005, 0.4, 1 / 60.0])
        {
            // After a long game frame, the movie decodes its picture for the new moment only in the next frames.
            Frames(1, seconds);
            Frames(2, 0.0001);
            // Time counts in microseconds: 500,000 gives frame 15. The small addition keeps a
            // rounding error from turning 15 into 14.
            Assert.Equal((int)(movie.Time / 1e6 * 30 + 0.001), movie.ShownFrame);
            Assert.Equal(movie.ShownFrame * 4, Brightness(), 3.0);
        }
        movie.Pause(true);
        var held = new { movie.Time, movie.ShownFrame };
        Frames(60);
        Assert.Equal(held, new { movie.Time, movie.ShownFrame });
        movie.Pause(false);
        Frames(60);
        Assert.Equal(held.Time + 1_000_000, movie.Time, 20.0);
        // About 2.5 seconds have been played by now, more than the movie has, so it stays on its
        // last frame and remains visible until Stop.
        Frames(60);
        Assert.Equal(new { Status = MovieStatus.PlayEnd, ShownFrame = 59, Enabled = true }, new { movie.Status, movie.ShownFrame, mesh.Enabled });
        movie.Stop();
        Assert.Equal(new { Status = MovieStatus.Stop, Enabled = false }, new { movie.Status, mesh.Enabled });
    }

    [Fact]
    public void A_movie_can_loop_and_start_at_any_frame_and_a_damaged_one_ends_with_a_warning()
    {
        movie.SetFile(() => new MemoryStream(File));
        movie.Loop = true;
        // Frame 45 is at 1.5 s. One second later the movie has passed its end at 2 s and is at 0.5
        // s of the next round, frame 15.
        movie.SeekFrame = 45;
        movie.Play();
        Frames();
        Assert.Equal(45, movie.ShownFrame);
        Frames(60);
        Assert.Equal(new { Status = MovieStatus.Playing, ShownFrame = 15 }, new { movie.Status, movie.ShownFrame });
        Assert.Equal(60, Brightness(), 3.0);
        // Half of the file is missing, which must end in the Error status with a hidden mesh and a
        // warning, not in an exception.
        movie.SetFile(() => new MemoryStream(File[..(File.Length / 2)]));
        movie.Play();
        Frames(3);
        Assert.Equal(new { Status = MovieStatus.Error, Enabled = false }, new { movie.Status, mesh.Enabled });
        Assert.Contains(Entries, entry => entry.Kind == LogKind.Warning);
    }

    [Fact]
    public void Playing_a_movie_allocates_no_memory()
    {
        movie.SetFile(() => new MemoryStream(File));
        movie.Loop = true;
        movie.Play();
        // The first frames are left out of the measurement, because starting the movie may
        // allocate.
        Frames(10);
        Assert.Equal(0, Garbage.BytesAllocatedBy(() => Frames(30)));
    }

    /// <summary>
    /// Checks that the first pixel belongs to the red corner, then returns the first channel of the
    /// last pixel, which lies in the grey area. The ranges leave room for losses in the movie's
    /// compression.
    /// </summary>
    private double Brightness()
    {
        var pixels = mesh.Sprite!.Texture.Pixels!.Bytes;
        Assert.InRange(pixels[0], 240, 255);
        Assert.InRange(pixels[1], 0, 15);
        return pixels[^4];
    }
}
