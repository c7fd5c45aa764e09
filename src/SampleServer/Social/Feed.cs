namespace Tivane.SampleServer;

/// <summary>A row of the table of the idols' posts. A post's text is that of the voice line with which the idol reads it out.</summary>
internal sealed class Post : INeedsTexts
{
    public string SnsId = "";

    /// <summary>How many likes the post has without the player's own.</summary>
    public int Likes;
    public string ProfileVoiceId = "";
    public string PressVoiceId = "";

    public string TextId => "Line" + ProfileVoiceId;

    IEnumerable<string> INeedsTexts.TextIds => [TextId];
}

/// <summary>Ids of the posts that the player likes.</summary>
internal sealed class LikedPosts
{
    public HashSet<string> Ids = [];
}

internal sealed class Feed : Area
{
    private const int FollowersOfARank = 1280;

    [Path("sns/collect")]
    public SnsTopStruct Collect()
    {
        if (Of<NotebookUse>().IsOpened) Of<NotebookUse>().HasReadFeed = true;
        return new()
        {
            Follower = With<Parameters>().Parameter().Rank * FollowersOfARank + Of<LikedPosts>().Ids.Count,
            SnsContentList = { ListData = [.. Master.Of<Post>().Select(Show)] },
        };
    }

    [Path("sns/update")]
    public SnsContentUpdateList Update(SnsContentUpdateList request)
    {
        foreach (var post in request.ListData)
        {
            if (Master.Of<Post>().Find(post.SnsId) is null) throw new Refusal(Refusal.Unknown, $"There is no post '{post.SnsId}'.");
            if (post.IsPressed) Of<LikedPosts>().Ids.Add(post.SnsId);
            else Of<LikedPosts>().Ids.Remove(post.SnsId);
        }
        return request;
    }

    private SnsContentStruct Show(Post post, int index)
    {
        var isLiked = Of<LikedPosts>().Ids.Contains(post.SnsId);
        return new()
        {
            SnsId = post.SnsId,
            DisplayOrder = index + 1,
            IsPressed = isLiked,
            Count = post.Likes + (isLiked ? 1 : 0),
            Text = post.TextId,
            ProfileVoiceId = post.ProfileVoiceId,
            PressVoiceId = post.PressVoiceId,
        };
    }
}
