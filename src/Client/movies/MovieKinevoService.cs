using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Loads the movies that are shown during a song, and keeps them ready to play.</summary>
public sealed class MovieKinevoService : SingletonComponent<MovieKinevoService>
{
    private readonly List<string> bindedFileNames = [];

    /// <summary>Loads a movie such as "Movie/Live/1.usm". If that fails, the game continues without the movie.</summary>
    public IEnumerator Load(string fileName)
    {
        yield return BindoraService.Instance.LoadFileAsync(fileName, onLoaded: null, isOptional: true);
        if (!bindedFileNames.Contains(fileName)) bindedFileNames.Add(fileName);
    }

    /// <summary>Releases all movies that were loaded.</summary>
    public void UnbindAll()
    {
        foreach (var fileName in bindedFileNames) BindoraHelper.UnbindVerdoByFile(fileName);
    }
}
