namespace Tivane.ContentBuilder;

/// <summary>Files of the built content that come from the same sources and are made together.</summary>
/// <param name="Name">Tells it from all others, and tells a reader what failed.</param>
/// <param name="Fingerprint">Differs when anything differs that the files depend on; see <see cref="ContentBuilder.Fingerprint"/>.</param>
/// <param name="Plan">
/// Finds out what the files depend on in the end, where the fingerprint also differs for nothing, as with any change of code. It may take a
/// moment, and any thread may call it.
/// </param>
public sealed record Job(string Name, string Fingerprint, Func<Plan> Plan)
{
    /// <summary>One whose files differ whenever its fingerprint does.</summary>
    /// <param name="name">See the record's parameters.</param>
    /// <param name="fingerprint">See there.</param>
    /// <param name="make">Any thread may call it.</param>
    public Job(string name, string fingerprint, Func<IEnumerable<(string Path, byte[] Bytes)>> make) : this(name, fingerprint, () => new Plan(fingerprint, make)) { }

    /// <summary>Takes so much memory that only few such jobs are done at once.</summary>
    public bool IsLarge { get; init; }

    /// <summary>The files, for others than the builder.</summary>
    public IReadOnlyList<(string Path, byte[] Bytes)> Make()
    {
        using var plan = Plan();
        return [.. plan.Make()];
    }
}
