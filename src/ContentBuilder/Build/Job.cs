namespace Tivane.ContentBuilder;

/// <summary>Files of the built content that come from the same sources and are made together.</summary>
/// <param name="Name">Tells it from all others, and tells a reader what failed.</param>
/// <param name="Fingerprint">Differs when anything differs that the files depend on; see <see cref="ContentBuilder.Fingerprint"/>.</param>
/// <param name="Make">Any thread may call it.</param>
public sealed record Job(string Name, string Fingerprint, Func<IEnumerable<(string Path, byte[] Bytes)>> Make)
{
    /// <summary>
    /// Differs only when the files do, where the fingerprint also differs for nothing, as with any change of code. It may take a moment, and any
    /// thread may call it; a job has it when making the files takes longer.
    /// </summary>
    public Func<string>? Exact { get; init; }

    /// <summary>Takes so much memory that only few such jobs are done at once.</summary>
    public bool IsLarge { get; init; }
}
