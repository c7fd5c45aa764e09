namespace Tivane.SampleServer;

/// <summary>A failure that the server simulates when it replies to a request.</summary>
/// <param name="Seconds">By how much the reply is delayed.</param>
/// <param name="ErrorCode">Code of the error that is sent in place of a call's reply. Empty for none.</param>
/// <param name="Status">HTTP status of the response. 0 for the usual one.</param>
/// <param name="Outcome">Status code of the ordinary reply to a call, which isn't executed. Null to execute it.</param>
/// <param name="Break">When the connection is broken off.</param>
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
