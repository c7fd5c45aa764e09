namespace Tivane.SampleServer;

/// <summary>A failure that the server simulates when it replies to a request.</summary>
internal sealed record Fault(double Seconds = 0, string ErrorCode = "", int Status = 0, StatusCode? Outcome = null, Break Break = Break.None)
{
    public static readonly Fault None = new();

    /// <summary>Keeps the connection open, but never sends a reply.</summary>
    public static readonly Fault Quiet = new(double.PositiveInfinity, Break: Break.Before);

    public bool IsQuiet => double.IsPositiveInfinity(Seconds);
}

/// <summary>When the server breaks off the connection to simulate a failure.</summary>
internal enum Break
{
    None,
    Before,
    Middle,
    After,

    /// <summary>The connection isn't broken off, but the second half of the reply is missing.</summary>
    Short,
}
