namespace Tivane.SampleServer;

/// <summary>A picture, a chart or a script that clients or the server will look for by what stands in a column.</summary>
/// <param name="Table">The class of the rows.</param>
/// <param name="Column">An empty cell needs nothing.</param>
/// <param name="Mend">What to do where it is missing; {0} stands for the cell.</param>
/// <param name="Paths">From the cell to the asset, one of which must be there; an empty one needs nothing.</param>
public sealed record NeededAsset(string Table, string Column, string Mend, params Func<string, string>[] Paths);
