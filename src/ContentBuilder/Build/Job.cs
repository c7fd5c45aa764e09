namespace Tivane.ContentBuilder;

/// <summary>Files of the built content that come from the same sources and are made together.</summary>
public sealed record Job
{
    /// <summary>One that finds out what its files depend on in the end, where the fingerprint also differs for nothing, as with most changes of code.</summary>
    /// <param name="name">Tells it from all others, and tells a reader what failed.</param>
    /// <param name="fingerprint">
    /// Differs when anything does that the files are made from; see <see cref="ContentBuilder.Fingerprint"/>. The code that makes them counts by
    /// itself, but for calls that are handed to it, such as those that draw: their <see cref="ReachedCode"/> belongs in here.
    /// </param>
    /// <param name="plan">It may take a moment, and any thread may call it.</param>
    public Job(string name, string fingerprint, Func<Plan> plan) : this(name, fingerprint, plan, plan) { }

    /// <summary>One whose files differ whenever its fingerprint does.</summary>
    /// <param name="name">See above.</param>
    /// <param name="fingerprint">See there.</param>
    /// <param name="make">Any thread may call it.</param>
    public Job(string name, string fingerprint, Func<IEnumerable<(string Path, byte[] Bytes)>> make)
        : this(name, fingerprint, () => new Plan(fingerprint, make), make) { }

    private Job(string name, string fingerprint, Func<Plan> plan, Delegate code) =>
        (Name, Fingerprint, Plan) = (name, $"{ReachedCode.FingerprintOf(code)} {fingerprint}", plan);

    public string Name { get; }

    public string Fingerprint { get; }

    public Func<Plan> Plan { get; }

    /// <summary>Takes so much memory that only few such jobs are done at once.</summary>
    public bool IsLarge { get; init; }

    /// <summary>The files, for others than the builder.</summary>
    public IReadOnlyList<(string Path, byte[] Bytes)> Make()
    {
        using var plan = Plan();
        return [.. plan.Make()];
    }
}
