namespace Tivane.Engine;

/// <summary>What an <see cref="Animator"/> can show: states with their clips, on layers. All who use it share it.</summary>
public sealed class AnimatorController : Asset
{
    public const string Extension = ".anim";

    /// <summary>All states with the names and lengths of their clips, those of the first layer first.</summary>
    public IReadOnlyList<AnimatorState> States => field ??= [.. Layers.SelectMany(layer => layer.States)];

    internal IReadOnlyList<AnimatorLayer> Layers { get; init; } = [];

    internal IReadOnlyList<AnimatorTarget> Targets { get; init; } = [];

    internal IReadOnlyDictionary<string, AnimatorParameter> Parameters { get; init; } = new Dictionary<string, AnimatorParameter>();

    public static AnimatorController Read(string path, byte[] bytes)
    {
        var reader = new AnimatorReader(GameContent.Instance);
        var controller = reader.Read(path, SceneText.Read(path, bytes));
        foreach (var missing in reader.MissingAssets) Game.Log.Warning(missing.ToString());
        return reader.Errors.Count == 0 ? controller : throw new SceneFormatException([.. reader.Errors.Distinct()]);
    }

    /// <summary>A state by its name or its full name.</summary>
    /// <param name="name">Such as "Open" or "Base.Open".</param>
    /// <param name="layer">The layer's place; without one, the first that has such a state.</param>
    public AnimatorState? Find(string name, int? layer = null)
    {
        // By their places: this is called while songs are played, and must leave no garbage.
        for (var i = 0; i < States.Count; i++)
            if ((layer is null || States[i].Layer.Index == layer) && States[i].IsNamed(name)) return States[i];
        return null;
    }
}
