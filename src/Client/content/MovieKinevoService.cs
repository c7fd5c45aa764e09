using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the movies of a live at hand.</summary>
public sealed class MovieKinevoService : SingletonComponent<MovieKinevoService>
{
    /// <summary>Makes a movie ready to be played, such as "Movie/Live/1.usm".</summary>
    public IEnumerator Load(string fileName)
    {
        Game.Log.Warning($"No movies yet: {fileName}");
        yield break;
    }

    /// <summary>Lets go of all that were ever loaded.</summary>
    public void UnbindAll() { }
}
