/*
 * Moves this object and everything below it to the transition layer when the figure's model is
 * created before loading is done, and restores the layers on the next view-added event.
 * ChangeLayer and RevertLayer share changedObjects, which maps each moved transform to its former
 * layer.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Puts a small figure on the layer of screen transitions while the figure's own screen is still opening.</summary>
public sealed class MiniCharacterViewChangeLayerHandler : Component
{
    private const string ViewChangeLayer = "ViewChange";

    private readonly Dictionary<Transform, int> changedObjects = [];
    private MiniCharacter? miniCharacter;
    private bool viewLoaded;

    protected override void OnStart()
    {
        // Without a view above it, the figure counts as loaded and keeps its layers.
        viewLoaded = Object.GetAbove<ViewService.ViewBase>()?.IsLoaded ?? true;
        miniCharacter = Get<MiniCharacter>();
        if (miniCharacter is not null) miniCharacter.OnCreatedModel += ChangeLayer;
        ViewService.Instance.OnViewDidAdd += OnViewDidAdd;
    }

    protected override void OnDestroy()
    {
        if (miniCharacter is not null) miniCharacter.OnCreatedModel -= ChangeLayer;
        if (ViewService.IsValid) ViewService.Instance.OnViewDidAdd -= OnViewDidAdd;
    }

    private void ChangeLayer(SceneObject created)
    {
        if (viewLoaded) return;
        changedObjects.Clear();
        Change(Object, Layers.Of(ViewChangeLayer));
    }

    private void Change(SceneObject changed, int layer)
    {
        // The old layer must be stored before it is overwritten, since children may have had
        // different ones.
        changedObjects[changed.Transform] = changed.Layer;
        changed.Layer = layer;
        foreach (var child in changed.Children) Change(child, layer);
    }

    private IEnumerator OnViewDidAdd(ViewLoadContext load)
    {
        viewLoaded = true;
        RevertLayer();
        yield break;
    }

    private void RevertLayer()
    {
        // Objects destroyed in the meantime are skipped.
        foreach (var (place, layer) in changedObjects)
            if (place.Object.Exists()) place.Object.Layer = layer;
    }
}
