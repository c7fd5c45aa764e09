using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>One of the large pictures of a stage, with all that a story has made of it.</summary>
public sealed class ScenarioPicture
{
    private readonly ScenarioSnapshots<Look> looks = new(static last => last with { });
    private readonly Component host;
    private readonly Image image;
    private readonly Func<int, string> path;

    /// <summary>As the scene made it.</summary>
    private readonly Look first;
    private int shownId;
    private Step? load;
    private Tween way;

    /// <param name="host">Its steps end with this component.</param>
    /// <param name="image">Where it is seen.</param>
    /// <param name="path">Where the picture with an id lies.</param>
    public ScenarioPicture(Component host, Image image, Func<int, string> path)
    {
        (this.host, this.image, this.path) = (host, image, path);
        first = new() { Scale = Place.Scale, Pivot = Place.Pivot, Position = Place.Position };
    }

    private Transform Place => image.Transform;

    /// <summary>Begins as it is to be seen now, however far it has come on its way there.</summary>
    public Look Add(int index) => looks.Last is null ? looks.Add(index, first with { }) : looks.Add(index);

    public void Reset()
    {
        looks.Clear();
        Hide();
        (image.Sprite, shownId) = (null, 0);
        Apply(first);
    }

    /// <summary>Also ends a load: a picture that arrives late would cover what has come since.</summary>
    public void Hide()
    {
        load?.Stop();
        image.Enabled = false;
    }

    /// <summary>Shows a picture as soon as it is there; until then, the last one stays. The latest wish counts.</summary>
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

    /// <summary>Goes from its present place, size and pivot to others.</summary>
    public void Move(Look to, float seconds, ScenarioClickedSkipManager skipManager)
    {
        var from = new Look { Scale = Place.Scale, Pivot = Place.Pivot, Position = Place.Position };
        // A longer way that began earlier would pull it back at last.
        way.Cancel();
        if (seconds <= 0) Apply(to);
        else way = skipManager.GetTween().Timer(seconds).SetTarget(Place).OnUpdate(share => Apply(new()
        {
            Scale = Vector3.Lerp(from.Scale, to.Scale, share),
            Pivot = Vector2.Lerp(from.Pivot, to.Pivot, share),
            Position = Vector3.Lerp(from.Position, to.Position, share),
        }));
    }

    /// <returns>How it looks again; none while nothing is to be seen.</returns>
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

        /// <summary>Seen from its anchor.</summary>
        public Vector3 Position { get; set; }

        /// <summary>The state last played, if any.</summary>
        public string? AnimationType { get; set; }
    }
}
