namespace Tivane.Engine;

/// <summary>
/// The contents of an animation file: states on layers, which an <see cref="Animator"/> can play. All animators with the same file share one
/// controller.
/// </summary>
public sealed class AnimatorController : Asset
{
    public const string Extension = ".anim";

    /// <summary>The states of all layers, those of the first layer first.</summary>
    public IReadOnlyList<AnimatorState> States => field ??= [.. Layers.SelectMany(layer => layer.States)];

    /// <summary>In order: the values of later layers override those of earlier ones.</summary>
    internal IReadOnlyList<AnimatorLayer> Layers { get; init; } = [];

    /// <summary>All properties that any of the states animates.</summary>
    internal IReadOnlyList<AnimatorTarget> Targets { get; init; } = [];

    internal IReadOnlyDictionary<string, AnimatorParameter> Parameters { get; init; } = new Dictionary<string, AnimatorParameter>();

    public static AnimatorController Read(string path, byte[] bytes)
    {
        var reader = new AnimatorReader(GameContent.Instance);
        var controller = reader.Read(path, SceneText.Read(path, bytes));
        foreach (var missing in reader.MissingAssets) Game.Log.Warning(missing.ToString());
        return reader.Errors.Count == 0 ? controller : throw new SceneFormatException([.. reader.Errors.Distinct()]);
    }

    /// <summary>Returns the state with a name, or null if there is none.</summary>
    /// <param name="name">With or without the layer: "Open" or "Base.Open".</param>
    /// <param name="layer">Index of the layer; null for the first layer that has such a state.</param>
    public AnimatorState? Find(string name, int? layer = null)
    {
        // An index instead of foreach, which would allocate an enumerator: this runs during songs, when garbage collection would be noticed.
        for (var i = 0; i < States.Count; i++)
            if ((layer is null || States[i].Layer.Index == layer) && States[i].IsNamed(name)) return States[i];
        return null;
    }
}
