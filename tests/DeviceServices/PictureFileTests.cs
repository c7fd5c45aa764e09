/*
 * Checks the search for pictures in a folder and the reading of a single picture with damaged,
 * huge and transparent content. Each test works in a temporary folder of its own, which Dispose
 * deletes. Read lets the test write a file there in whatever state it needs and then loads it with
 * a size limit of 30.
 */
using System.Buffers.Binary;

namespace Tivane.Tests.DeviceServices;

/// <summary>Tests how the player's own pictures on the device are found and read. They may come from any program and be damaged.</summary>
public sealed class PictureFileTests : IDisposable
{
    /// <summary>
    /// The name contains spaces and a #, so every test also covers paths with such characters.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("tivane pictures #").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void The_newest_pictures_of_all_folders_come_first()
    {
        // The text file is the newest of all but is no picture. The others cover an extension in
        // capitals and a folder within a folder.
        string[] files = ["old.png", "letter.txt", "Screenshots/new.JPG", "Trips/Sea/middle.bmp"];
        int[] days = [1, 9, 3, 2];
        foreach (var (file, day) in files.Zip(days))
        {
            var path = Path.Combine(folder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // Empty files are enough, because the search goes by name and date and does not look
            // at the content.
            File.WriteAllText(path, "");
            File.SetLastWriteTimeUtc(path, new(2026, 1, day));
        }
        Assert.Equal(["new.JPG", "middle.bmp", "old.png"], new FolderPictures(folder).Find().Select(path => Path.GetFileName(path)));
        Assert.Empty(new FolderPictures(Path.Combine(folder, "nowhere")).Find());
    }

    [Fact]
    public void A_picture_is_scaled_down_and_its_transparent_parts_become_white()
    {
        var pixels = new byte[300 * 100 * 4];
        // i / 4 % 300 is the column of the pixel: the first 200 columns get 255 in all four bytes,
        // the other 100 get 0.
        for (var i = 0; i < pixels.Length; i++) pixels[i] = (byte)(i / 4 % 300 < 200 ? 255 : 0);
        var picture = Read(path => Png.Write(path, 300, 100, pixels))!;
        Assert.Equal(new { Width = 30, Height = 10, Bytes = 30 * 10 * 4 }, new { picture.Width, picture.Height, Bytes = picture.Pixels.Length });
        // The picture shrinks by 10, so the edge at column 200 falls exactly between columns 19
        // and 20 and no colours mix. Column 20 comes back as opaque black, so transparency is
        // tested with the file below.
        Assert.Equal([255, 255, 255, 255, 0, 0, 0, 255], picture.Pixels[(19 * 4)..(21 * 4)]);

        // A PNG file with two pixels: a red one that is fully transparent, and a black one.
        var seen = Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAAEUlEQVQI12P4z8DAwMDA8B8ACQAB/1lU5UUAAAAASUVORK5CYII=");
        Assert.Equal([255, 255, 255, 255, 0, 0, 0, 255], Read(path => File.WriteAllBytes(path, seen))!.Pixels);
    }

    [Fact]
    public void Damaged_or_huge_files_are_not_accepted_as_pictures()
    {
        Assert.Null(Read(path => File.WriteAllText(path, "a letter")));
        Assert.Null(Read(path => File.WriteAllBytes(path, [])));
        // Random bytes hardly compress, so the file is far longer than 2000 bytes and the cut
        // falls within the pixel data. The fixed seed makes each run the same.
        var noise = new byte[64 * 64 * 4];
        new Random(1).NextBytes(noise);
        Assert.Null(Read(path =>
        {
            Png.Write(path, 64, 64, noise);
            File.WriteAllBytes(path, File.ReadAllBytes(path)[..2000]);
        }));
        Assert.Null(Read(path =>
        {
            Png.Write(path, 64, 64, noise);
            var bytes = File.ReadAllBytes(path);
            // The header now declares 20,000 by 20,000 pixels, which would take 1.6 GB of memory.
            BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(16), 20_000);
            BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(20), 20_000);
            File.WriteAllBytes(path, bytes);
        }));
    }

    private DevicePicture? Read(Action<string> write)
    {
        var path = Path.Combine(folder, "picture.png");
        write(path);
        return DevicePicture.Read(path, 30);
    }
}
