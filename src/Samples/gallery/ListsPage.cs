using System.Numerics;

namespace Tivane;

/// <summary>Plans a concert: who sings the chosen song talks about it, and throws it onto the plan.</summary>
public sealed class ListsPage : Component
{
    private const float ThrowSeconds = 0.55f;

    [FromScene] private SongBook? book;
    [FromScene] private ConcertPlan? plan;
    [FromScene] private Image? singer;
    [FromScene] private Gliding? bubble;
    [FromScene] private IShowsText? remark;
    [FromScene] private SceneObject? tags;
    [FromScene] private Template? tag;
    [FromScene] private SceneObject? sing;

    /// <summary>Takes that button's place once the song is on the plan.</summary>
    [FromScene] private SceneObject? planned;

    /// <summary>A cover in the air; it is copied for each throw.</summary>
    [FromScene] private Image? thrown;

    private SampleSong? song;

    protected override void OnStart()
    {
        foreach (var song in book!.Songs)
            if (song.IsPlanned) plan!.Add(song);
    }

    private void OnSong(SampleSong chosen)
    {
        // The first one is there from the beginning, which is nothing to jump for.
        if (song is not null) singer!.Object.GetAbove<Hopping>()!.Hop();
        song = chosen;
        singer!.Sprite = Game.Assets.Load<Sprite>($"Tivane/Common/Image/Idol/{chosen.Singers[0]}.png");
        remark!.Text = chosen.Remark;
        bubble!.Appear();
        tags!.DestroyChildren();
        foreach (var word in chosen.Tags) tag!.Create(tags).GetBelow<IShowsText>()!.Text = word;
        ShowPlan();
    }

    private void OnSing()
    {
        var cover = plan!.Add(song!);
        singer!.Object.GetAbove<Hopping>()!.Hop();
        Throw(cover.Object);
    }

    private void ShowPlan()
    {
        book!.ShowNumbers(plan!.Songs);
        var isPlanned = plan.Songs.Contains(song);
        (sing!.Active, planned!.Active) = (!isPlanned, isPlanned);
    }

    private void Throw(SceneObject cover)
    {
        var (from, to) = (singer!.Transform.ToWorld(new(0, singer.Transform.Size.Y / 2, 0)), cover.Parent!.Transform.WorldPosition);
        var up = singer.Transform.ToWorld(new(0, singer.Transform.Size.Y * 1.3f, 0)) - from;
        var flying = thrown!.Object.Clone();
        flying.Get<Image>()!.Sprite = song!.Jacket;
        flying.Active = true;
        cover.Active = false;
        Game.Tweens.Create().MoveAlong(flying.Transform, from, from + up, to + up, to, ThrowSeconds).UpdateNow().OnComplete(() =>
        {
            flying.Destroy();
            cover.Active = true;
            cover.Get<Gliding>()!.Appear();
        });
    }
}
