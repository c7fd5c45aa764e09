namespace Tivane.SampleServer;

/// <summary>What is to go wrong with an answer.</summary>
internal sealed record Fault(double Seconds = 0, string ErrorCode = "", int Status = 0, StatusCode? Outcome = null, Break Break = Break.None)
{
    public static readonly Fault None = new();

    /// <summary>The connection stays open, and nothing ever comes.</summary>
    public static readonly Fault Quiet = new(double.PositiveInfinity, Break: Break.Before);

    public bool IsQuiet => double.IsPositiveInfinity(Seconds);
}

/// <summary>Where the connection breaks off.</summary>
internal enum Break
{
    None,
    Before,
    Middle,
    After,

    /// <summary>Nowhere, but half is missing all the same.</summary>
    Short,
}
