namespace Tivane;

/// <summary>A song of the <see cref="SongBook"/>.</summary>
public sealed class SampleSong
{
    public string Title = "";

    /// <summary>The number of its jacket.</summary>
    public int Id;

    /// <summary>Who sings it, in words; and the idols' numbers, the one who talks about it first.</summary>
    public string By = "";
    public List<int> Singers = [];

    public int Seconds;
    public bool IsCalm;

    /// <summary>Whether it is on the concert's plan from the beginning.</summary>
    public bool IsPlanned;

    public List<string> Tags = [];

    /// <summary>What the first singer has to say about it.</summary>
    public string Remark = "";

    /// <summary>For rows, where the other one would be too fine.</summary>
    public Sprite SmallJacket => Game.Assets.Load<Sprite>($"Tivane/Common/Image/Jacket/{Id}_small.png");

    public Sprite Jacket => Game.Assets.Load<Sprite>($"Tivane/Common/Image/Jacket/{Id}.png");

    public static string TimeOf(int seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
