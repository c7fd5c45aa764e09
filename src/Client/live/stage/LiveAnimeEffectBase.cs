namespace Tivane;

/// <summary>The title card at the beginning of a live, with the song's title and picture.</summary>
public sealed class LiveAnimeEffectBase : Component, IUpdate
{
    [FromScene] private Image? jacketImage;
    [FromScene] private StandardText? difficulty;
    [FromScene] private Image? difficultyImage;
    [FromScene] private StandardText? titleSinger;
    [FromScene] private StandardText? composerLyricist;

    /// <summary>Pictures of the items that the player uses in this live.</summary>
    [FromScene] private List<Image> supportItems = [];
    private Animator? animator;
    private Action? onEndAnimeFunc;

    /// <summary>Speed of the animator in the scene file. Until <see cref="Play"/> is called, the animator stands still.</summary>
    private float defaultSpeed;

    public void Setup(LiveStartStruct? start)
    {
        if (start?.LiveMusic is { } music) Fill(music, start.UseLiveItemList?.ListData ?? []);
    }

    public void Play(Action callback)
    {
        onEndAnimeFunc += callback;
        animator!.Speed = defaultSpeed;
    }

    public void Update()
    {
        if (onEndAnimeFunc is not { } onEnd || animator!.NormalizedTime() < 1) return;
        onEndAnimeFunc = null;
        onEnd();
    }

    protected override void OnCreate()
    {
        animator = Get<Animator>();
        (defaultSpeed, animator!.Speed) = (animator.Speed, 0);
    }

    private void Fill(LiveMusicStruct music, List<LiveItemStruct> items)
    {
        difficulty?.SetTextId(LiveHelper.GetDifficultyTextId(music.Difficulty));
        if (difficultyImage is { } frame) frame.Color = ColorHelper.GetColor(ColorHelper.GetDifficultyColor(music.Difficulty), 255);
        if (titleSinger is { } title) title.Text = music.Title;
        if (composerLyricist is { } makers) makers.Text = $"作詞：{music.Lyricist}  作曲：{music.Composer}";
        if (items.Count == 0 && supportItems.Count > 0) supportItems[0].Object.Parent!.Active = false;
        jacketImage?.Load(PathHelper.JacketNamePath(music.Icon));
        for (var i = 0; i < Math.Min(items.Count, supportItems.Count); i++) supportItems[i].Load(PathHelper.ItemIconPath(items[i].ItemId));
    }
}
