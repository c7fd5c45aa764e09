namespace Tivane;

public static class CacheClearHelper
{
    /// <summary>
    /// Deletes all downloaded files. If one can't be deleted, the others still are. Code that has a file open can read it to the end.
    /// </summary>
    /// <returns>The error messages for the files that couldn't be deleted.</returns>
    public static List<string> CacheClear()
    {
        var problems = new List<string>();
        foreach (var file in Directory.GetFiles(Game.Storage.CacheFolder, "*", SearchOption.AllDirectories))
            try
            {
                File.Delete(file);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                problems.Add(exception.Message);
            }
        return problems;
    }
}
