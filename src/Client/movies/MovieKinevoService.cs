using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the movies of a live at hand.</summary>
public sealed class MovieKinevoService : SingletonComponent<MovieKinevoService>
{
    private readonly List<string> bindedFileNames = [];

    /// <summary>Makes a movie ready to be played, such as "Movie/Live/1.usm". Nobody is stopped for one that can't be had.</summary>
    public IEnumerator Load(string fileName)
    {
        yield return BindoraService.Instance.LoadFileAsync(fileName, onLoaded: null, isOptional: true);
        if (!bindedFileNames.Contains(fileName)) bindedFileNames.Add(fileName);
    }

    /// <summary>Lets go of all that were ever loaded.</summary>
    public void UnbindAll()
    {
        foreach (var fileName in bindedFileNames) BindoraHelper.UnbindVerdoByFile(fileName);
    }
}
