using System.Collections;
using System.Globalization;

namespace Tivane;

/// <summary>
/// The idols' social media feed, and the post that is open. The feed is also shown while content is downloaded. "Nice" in the names stands for a
/// like. Changed likes are sent to the server when the player leaves the feed.
/// </summary>
public sealed class SnsContent : Component
{
    /// <summary>Text ids for the like button: for a post that the player doesn't like yet, and for one that they like.</summary>
    [FromScene] private string PressButtonText = "Download011", PressedButtonText = "Download015";
    [FromScene] private bool isHideScrollbar;

    /// <summary>Picture of the open post. Its selected key is the post's position in the feed, from which <see cref="OpenNumber"/> is read.</summary>
    [FromScene] private ImageSelector imageSelector = null!;

    /// <summary>The number of posts, and the number of followers.</summary>
    [FromScene] private StandardText snsContentCountText = null!, followerCountText = null!;
    [FromScene] private SceneObject snsContentObject = null!;
    [FromScene] private ScrollView contentScrollRect = null!;
    [FromScene] private SceneObject? scrollbar;
    [FromScene] private List<SnsContentObject> snsContentObjectList = [];
    [FromScene] private SceneObject snsPopupCanvas = null!;
    [FromScene] private ScrollView popupScrollRect = null!;

    /// <summary>The words of the open post, the number of its likes, the word beside this number, and the label of the like button.</summary>
    [FromScene] private StandardText popupProfileText = null!, popupNiceText = null!, popupNiceNumberText = null!, popupButtonText = null!;
    [FromScene] private ImageToggle niceButtonImageToggle = null!, voiceImageToggle = null!;
    [FromScene] private Animator niceIconAnimator = null!;

    /// <summary>The posts as last sent by the server, in the order of the feed.</summary>
    private List<SnsContentStruct> snsContentStructList = [];
    private int follower;

    private int OpenNumber => int.TryParse(imageSelector.SelectedKey, out var number) ? number : -1;

    private SnsContentObject OpenPost => snsContentObjectList[OpenNumber];

    /// <summary>Requests the feed and shows it.</summary>
    public IEnumerator SetupSnsContent()
    {
        if (isHideScrollbar)
        {
            contentScrollRect.VerticalBar = null;
            if (scrollbar is not null) scrollbar.Active = false;
        }
        yield return APIService.Instance.SendAsync("sns/collect", new SnsTopStruct(), reply =>
        {
            follower = reply.Follower;
            // The scene has a fixed number of posts. Further ones are left out.
            snsContentStructList = [.. reply.SnsContentList.ListData.OrderBy(static post => post.DisplayOrder).Take(snsContentObjectList.Count)];
        });
        followerCountText.SetTextParams(follower);
        snsContentCountText.SetTextParams(snsContentObject.Children.Count);
        for (var i = 0; i < snsContentStructList.Count; i++)
        {
            snsContentObjectList[i].SetParameter(snsContentStructList[i], OnSnsIcon, ChangeVoiceIcon, i);
            snsContentObjectList[i].SetNiceCountText();
        }
    }

    /// <summary>Tells the server which likes have changed, if any.</summary>
    public IEnumerator UpdateSnsContent()
    {
        var changes = new SnsContentUpdateList();
        foreach (var post in snsContentStructList)
            if (snsContentObjectList.Find(shown => shown.SnsId == post.SnsId && shown.IsPressed != post.IsPressed) is { } changed)
                changes.ListData.Add(new(changed.SnsId, changed.IsPressed));
        if (changes.ListData.Count > 0) yield return APIService.Instance.SendAsync("sns/update", changes);
    }

    /// <summary>Closes the open post and returns true. Returns false if no post is open.</summary>
    public bool ClosePost()
    {
        if (!snsPopupCanvas.Active) return false;
        OnCloseButton();
        return true;
    }

    private void OnSnsIcon(SnsContentObject post)
    {
        snsPopupCanvas.Active = true;
        Open(post.Number);
    }

    private void Open(int number)
    {
        imageSelector.SelectedKey = number.ToString(CultureInfo.InvariantCulture);
        popupScrollRect.NormalizedPosition = new(0, 1);
        SetPopupParameter(OpenPost);
        StartStep(PlayNiceIconAnimation(isChange: false));
    }

    private void SetPopupParameter(SnsContentObject post)
    {
        popupProfileText.SetTextId(post.Text);
        popupNiceText.SetTextParams(post.Count);
        niceButtonImageToggle.IsOn = post.IsPressed;
        ChangeVoiceIcon(post);
        popupButtonText.SetTextId(post.IsPressed ? PressedButtonText : PressButtonText);
        (popupButtonText.FontColor, popupButtonText.OutlineColor) =
            post.IsPressed ? (FontColor.White, OutlineColor.Red) : (FontColor.DarkGray, OutlineColor.White);
        popupNiceText.FontColor = popupNiceNumberText.FontColor = post.IsPressed ? FontColor.Red : FontColor.LightGray;
    }

    private void ChangeVoiceIcon(SnsContentObject post)
    {
        if (OpenNumber == post.Number) voiceImageToggle.IsOn = post.IsPlaying;
    }

    private IEnumerator PlayNiceIconAnimation(bool isChange)
    {
        using var input = InputService.Instance.ScopeLock();
        var state = OpenPost.NiceIconStateName;
        if (isChange) yield return AnimationHelper.WaitEndPlayAnimation(niceIconAnimator, state);
        else AnimationHelper.SkipAnimation(niceIconAnimator, state);
    }

    private void ShowLikes()
    {
        for (var i = 0; i < snsContentStructList.Count; i++) snsContentObjectList[i].SetNiceCountText();
    }

    /// <summary>Stops all voices, so that only one idol speaks at a time.</summary>
    private void StopVoices()
    {
        foreach (var post in snsContentObjectList) post.StopVoice();
    }

    private void OnNiceButton()
    {
        if (!OpenPost.IsPressed) StopVoices();
        OpenPost.ToggleNice();
        StartStep(PlayNiceIconAnimation(isChange: true));
        SetPopupParameter(OpenPost);
        ShowLikes();
    }

    private void OnVoiceButton()
    {
        StopVoices();
        OpenPost.PlayProfileVoice();
    }

    private void OnNextButton() => Open((OpenNumber + 1) % snsContentStructList.Count);

    private void OnPrevButton() => Open((OpenNumber + snsContentStructList.Count - 1) % snsContentStructList.Count);

    private void OnCloseButton()
    {
        ShowLikes();
        snsPopupCanvas.Active = false;
    }
}
