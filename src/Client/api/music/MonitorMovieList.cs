namespace Tivane;

/// <summary>The movie that one monitor on the stage shows during one part of a song.</summary>
public class MonitorMovieStruct : BaseStruct
{
    public MonitorType Monitor;
    public MelodyType Melody;
    public string MovieId = "";
}

public class MonitorMovieList : BaseList<MonitorMovieStruct>;

public enum MonitorType
{
    Left = 1,
    Center = 2,
    Right = 3,
}

/// <summary>The parts of a song: two kinds of verse, and the chorus.</summary>
public enum MelodyType
{
    A = 1,
    B = 2,
    Chorus = 3,
}
