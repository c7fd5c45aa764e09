namespace Tivane.ContentBuilder;

/// <summary>What a job is about to make, known in every detail before the long part of the work begins.</summary>
/// <param name="exact">Differs only when the files do. The code that makes them counts by itself.</param>
/// <param name="make">Makes them from what the plan holds.</param>
/// <param name="held">Let go of with the plan.</param>
public sealed class Plan(string exact, Func<IEnumerable<(string Path, byte[] Bytes)>> make, params IReadOnlyCollection<IDisposable> held) : IDisposable
{
    public string Exact => $"{ReachedCode.FingerprintOf(make)} {exact}";

    public IEnumerable<(string Path, byte[] Bytes)> Make() => make();

    public void Dispose()
    {
        foreach (var thing in held) thing.Dispose();
    }
}
