namespace Tivane.SampleServer;

/// <summary>
/// A rule for the content check: the client or the server loads a picture, song chart or script by the value in this column, so that file must exist.
/// </summary>
/// <param name="Table">The table's name, which is also the class of its rows.</param>
/// <param name="Column">The column's name. Empty cells need no file.</param>
/// <param name="Correction">How to correct a missing file, for the error message. {0} stands for the cell's value.</param>
/// <param name="Paths">
/// Functions that return a file's path for a cell's value. One of these files must exist; an empty path means that none is needed.
/// </param>
public sealed record NeededAsset(string Table, string Column, string Correction, params Func<string, string>[] Paths);
