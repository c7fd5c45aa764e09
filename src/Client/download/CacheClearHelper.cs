namespace Tivane;

public static class CacheClearHelper
{
    /// <summary>Removes all that was downloaded, each file for itself. What is in use can be read on.</summary>
    /// <returns>What went wrong with those that are still there.</returns>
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
