using System.Collections;

namespace Tivane;

/// <summary>One post in the idols' feed, as the player sees it now.</summary>
public sealed class SnsContentObject : Component
{
    [FromScene] private string NiceIconOnAnimationName = "NiceIcon", NiceIconOffAnimationName = "NiceIcon_off";
    [FromScene] private StandardText niceCountText = null!;
    [FromScene] private Animator niceIconAnimator = null!;
    private Action<SnsContentObject>? popupAction, iconAction;
    private Step? watch;
    private SoundUlvoVoicePlayer? voice;

    /// <summary>Its place in the feed.</summary>
    public int Number { get; private set; }

    /// <summary>Whose voice it has: an idol's id.</summary>
    public string CharacterVoiceId { get; private set; } = "";
    public string SnsId { get; private set; } = "";
    public int DisplayOrder { get; private set; }
    public bool IsPressed { get; private set; }
    public int Count { get; private set; }
    public string Text { get; private set; } = "";
    public string ProfileVoiceId { get; private set; } = "";
    public string PressVoiceId { get; private set; } = "";

    /// <summary>Its voice is heard.</summary>
    public bool IsPlaying { get; set; }

    /// <summary>The state of a like icon that shows whether the player likes this post.</summary>
    public string NiceIconStateName => IsPressed ? NiceIconOnAnimationName : NiceIconOffAnimationName;

    /// <param name="post">As the server sent it.</param>
    /// <param name="popupAction">Opens it.</param>
    /// <param name="iconAction">Told when its voice begins and ends.</param>
    /// <param name="number">Its place in the feed.</param>
    public void SetParameter(SnsContentStruct post, Action<SnsContentObject> popupAction, Action<SnsContentObject> iconAction, int number)
    {
        (this.popupAction, this.iconAction, Number) = (popupAction, iconAction, number);
        (SnsId, DisplayOrder, IsPressed, Count, Text) = (post.SnsId, post.DisplayOrder, post.IsPressed, post.Count, post.Text);
        (ProfileVoiceId, PressVoiceId) = (post.ProfileVoiceId, post.PressVoiceId);
        var voice = PressVoiceId.Length > 0 ? PressVoiceId : ProfileVoiceId;
        CharacterVoiceId = voice.Length >= 5 ? voice[3..5].TrimStart('0') : "";
    }

    public void SetNiceCountText()
    {
        niceCountText.FontColor = IsPressed ? FontColor.Red : FontColor.DarkGray;
        AnimationHelper.SkipAnimation(niceIconAnimator, NiceIconStateName);
        niceCountText.SetTextParams(Count);
    }

    /// <summary>Likes it, or no longer. She says thank you for a like.</summary>
    public void ToggleNice()
    {
        IsPressed = !IsPressed;
        Count += IsPressed ? 1 : -1;
        if (IsPressed) Play(PressVoiceId);
    }

    /// <summary>Reads the post out.</summary>
    public void PlayProfileVoice()
    {
        IsPlaying = true;
        iconAction?.Invoke(this);
        Play(ProfileVoiceId);
        watch = StartStep(WatchVoice());
    }

    public void StopVoice()
    {
        watch?.Stop();
        IsPlaying = false;
        if (voice.Exists() && voice.IsPlaying) voice.Stop();
        voice = null;
    }

    /// <summary>Nobody reads on when the feed has gone.</summary>
    protected override void OnDisable() => StopVoice();

    private void Play(string voiceId) =>
        voice = voiceId.Length >= 5 && int.TryParse(CharacterVoiceId, out var character) ? CharacterVoiceService.Instance.PlayForCharacterId(voiceId, character)
            : null;

    private IEnumerator WatchVoice()
    {
        // What can't be heard is over at once.
        while (voice.Exists() && voice.IsPlaying) yield return null;
        IsPlaying = false;
        iconAction?.Invoke(this);
    }

    private void OnSnsIcon() => popupAction?.Invoke(this);
}
