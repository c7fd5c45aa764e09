using System.Numerics;

namespace Tivane;

/// <summary>
/// Gallery page on which a concert is planned. The singer of the selected song talks about it. When the song is added to the plan, its cover flies
/// there.
/// </summary>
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

    /// <summary>Replaces the button <see cref="sing"/> when the song is on the plan.</summary>
    [FromScene] private SceneObject? planned;

    /// <summary>The cover that flies to the plan. It is cloned for each flight.</summary>
    [FromScene] private Image? thrown;

    private SampleSong? song;

    protected override void OnStart()
    {
        foreach (var song in book!.Songs)
            if (song.IsPlanned) plan!.Add(song);
    }

    private void OnSong(SampleSong chosen)
    {
        // The first song is selected automatically when the page opens, so the singer doesn't jump.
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
