using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A picture that fills the stage, either the background or a still. Keeps a snapshot for each command that has changed it.</summary>
public sealed class ScenarioPicture
{
    private readonly ScenarioSnapshots<Look> looks = new(static last => last with { });
    private readonly Component host;
    private readonly Image image;
    private readonly Func<int, string> path;

    /// <summary>Scale, pivot and position that the scene file gives to the picture.</summary>
    private readonly Look first;
    private int shownId;
    private Step? load;
    private Tween movement;

    /// <param name="host">The component that runs the loads. If it is destroyed, they stop.</param>
    /// <param name="image">Displays the picture.</param>
    /// <param name="path">Returns the asset path of the picture with a given id.</param>
    public ScenarioPicture(Component host, Image image, Func<int, string> path)
    {
        (this.host, this.image, this.path) = (host, image, path);
        first = new() { Scale = Place.Scale, Pivot = Place.Pivot, Position = Place.Position };
    }

    private Transform Place => image.Transform;

    /// <summary>Adds a snapshot for a command to edit. It starts with the values to which the picture is moving, not with its current ones.</summary>
    public Look Add(int index) => looks.Last is null ? looks.Add(index, first with { }) : looks.Add(index);

    public void Reset()
    {
        looks.Clear();
        Hide();
        (image.Sprite, shownId) = (null, 0);
        Apply(first);
    }

    /// <summary>Hides the picture and stops its loading. Otherwise it would appear later, over what the stage shows by then.</summary>
    public void Hide()
    {
        load?.Stop();
        image.Enabled = false;
    }

    /// <summary>
    /// Loads the picture with this id and then shows it. The previous picture stays visible until then. Another call stops a load that is still
    /// running.
    /// </summary>
    public void Show(int id)
    {
        load?.Stop();
        if (id != shownId) load = host.StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(path(id), sprite =>
        {
            (image.Sprite, shownId) = (sprite, id);
            image.Enabled = sprite is not null;
        }));
        else image.Enabled = image.Sprite is not null;
    }

    /// <summary>Moves the picture from its current position, scale and pivot to the given ones.</summary>
    public void Move(Look to, float seconds, ScenarioClickedSkipManager skipManager)
    {
        var from = new Look { Scale = Place.Scale, Pivot = Place.Pivot, Position = Place.Position };
        // The tween of an earlier command may run longer than the new one. It would pull the picture back at the end.
        movement.Cancel();
        if (seconds <= 0) Apply(to);
        else movement = skipManager.GetTween().Timer(seconds).SetTarget(Place).OnUpdate(share => Apply(new()
        {
            Scale = Vector3.Lerp(from.Scale, to.Scale, share),
            Pivot = Vector2.Lerp(from.Pivot, to.Pivot, share),
            Position = Vector3.Lerp(from.Position, to.Position, share),
        }));
    }

    /// <summary>Undoes the command with this index. Returns the restored snapshot, or null if no picture is visible.</summary>
    public Look? Back(int index)
    {
        var last = looks.Back(index);
        Apply(last ?? first);
        if (last is { Enable: true, Id: not 0 })
        {
            Show(last.Id);
            return last;
        }
        Hide();
        return null;
    }

    private void Apply(Look look) => (Place.Scale, Place.Pivot, Place.Position) = (look.Scale, look.Pivot, look.Position);

    public sealed record Look
    {
        public int Id { get; set; }

        public bool Enable { get; set; }

        public Vector3 Scale { get; set; }

        public Vector2 Pivot { get; set; }

        /// <summary>Position relative to the anchor.</summary>
        public Vector3 Position { get; set; }

        /// <summary>Name of the animator state last played, or null.</summary>
        public string? AnimationType { get; set; }
    }
}
