namespace Tivane.ContentBuilder;

/// <summary>The prepared work of a <see cref="Job"/>. What its files depend on is known, but the slow part, making them, hasn't begun.</summary>
/// <param name="exact">
/// Hash of exactly the data that the files are made from. As long as it is the same, the files aren't made again, even if the job's fingerprint has
/// changed. The code of <paramref name="make"/> is added automatically.
/// </param>
/// <param name="make">Makes the files.</param>
/// <param name="held">Objects that <paramref name="make"/> needs. They are disposed together with the plan.</param>
public sealed class Plan(string exact, Func<IEnumerable<(string Path, byte[] Bytes)>> make, params IReadOnlyCollection<IDisposable> held) : IDisposable
{
    public string Exact => $"{ReachedCode.FingerprintOf(make)} {exact}";

    public IEnumerable<(string Path, byte[] Bytes)> Make() => make();

    public void Dispose()
    {
        foreach (var thing in held) thing.Dispose();
    }
}
