namespace Tivane;

/// <summary>A song in the <see cref="SongBook"/>.</summary>
public sealed class SampleSong
{
    public string Title = "";

    /// <summary>Number of the song's cover picture.</summary>
    public int Id;

    /// <summary>The singers' names as text. <see cref="Singers"/> contains their numbers; the first singer talks about the song.</summary>
    public string By = "";
    public List<int> Singers = [];

    public int Seconds;
    public bool IsCalm;

    /// <summary>Whether the song is on the concert's plan from the beginning.</summary>
    public bool IsPlanned;

    public List<string> Tags = [];

    /// <summary>What the first singer says about the song.</summary>
    public string Remark = "";

    /// <summary>Smaller version of <see cref="Jacket"/>, for rows. The large one would lose its details there.</summary>
    public Sprite SmallJacket => Game.Assets.Load<Sprite>($"Tivane/Common/Image/Jacket/{Id}_small.png");

    public Sprite Jacket => Game.Assets.Load<Sprite>($"Tivane/Common/Image/Jacket/{Id}.png");

    public static string TimeOf(int seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
