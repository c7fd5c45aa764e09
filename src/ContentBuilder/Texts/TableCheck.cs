using Tivane.SampleServer;

namespace Tivane.ContentBuilder;

/// <summary>Lets the sample server look through its tables and prepared players.</summary>
public sealed class TableCheck : IContentCheck
{
    private const string Folder = "Server";

    public IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths) =>
        from folder in texts.Where(static text => Path.GetDirectoryName(text.Path) == Folder).Select(static text => Path.GetDirectoryName(text.File)!).Distinct()
        from mistake in MasterCheck.Find(folder, TextFiles.IdsIn(texts), paths)
        select new Problem(mistake.File, mistake.Line, mistake.Message);
}
