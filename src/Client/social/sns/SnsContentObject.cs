using System.Collections;

namespace Tivane;

/// <summary>A post in the idols' feed. Contains changes to the player's like that the server doesn't know yet.</summary>
public sealed class SnsContentObject : Component
{
    [FromScene] private string NiceIconOnAnimationName = "NiceIcon", NiceIconOffAnimationName = "NiceIcon_off";
    [FromScene] private StandardText niceCountText = null!;
    [FromScene] private Animator niceIconAnimator = null!;
    private Action<SnsContentObject>? popupAction, iconAction;
    private Step? watch;
    private SoundUlvoVoicePlayer? voice;

    /// <summary>Position in the feed, from 0.</summary>
    public int Number { get; private set; }

    /// <summary>Id of the idol who speaks the post's voice lines.</summary>
    public string CharacterVoiceId { get; private set; } = "";
    public string SnsId { get; private set; } = "";
    public int DisplayOrder { get; private set; }
    public bool IsPressed { get; private set; }
    public int Count { get; private set; }
    public string Text { get; private set; } = "";
    public string ProfileVoiceId { get; private set; } = "";
    public string PressVoiceId { get; private set; } = "";

    /// <summary>Whether the voice line that reads the post aloud is playing.</summary>
    public bool IsPlaying { get; set; }

    /// <summary>Animation state of the like icon, depending on whether the player likes this post.</summary>
    public string NiceIconStateName => IsPressed ? NiceIconOnAnimationName : NiceIconOffAnimationName;

    /// <param name="post">The post as sent by the server.</param>
    /// <param name="popupAction">Opens the post.</param>
    /// <param name="iconAction">Called when the voice line of the post starts and ends.</param>
    /// <param name="number">Position in the feed, from 0.</param>
    public void SetParameter(SnsContentStruct post, Action<SnsContentObject> popupAction, Action<SnsContentObject> iconAction, int number)
    {
        (this.popupAction, this.iconAction, Number) = (popupAction, iconAction, number);
        (SnsId, DisplayOrder, IsPressed, Count, Text) = (post.SnsId, post.DisplayOrder, post.IsPressed, post.Count, post.Text);
        (ProfileVoiceId, PressVoiceId) = (post.ProfileVoiceId, post.PressVoiceId);
        var voice = PressVoiceId.Length > 0 ? PressVoiceId : ProfileVoiceId;
        // The fourth and fifth characters of a cue name are the idol's number.
        CharacterVoiceId = voice.Length >= 5 ? voice[3..5].TrimStart('0') : "";
    }

    public void SetNiceCountText()
    {
        niceCountText.FontColor = IsPressed ? FontColor.Red : FontColor.DarkGray;
        AnimationHelper.SkipAnimation(niceIconAnimator, NiceIconStateName);
        niceCountText.SetTextParams(Count);
    }

    /// <summary>Likes the post or withdraws the like. After a like, the idol's voice says thank you.</summary>
    public void ToggleNice()
    {
        IsPressed = !IsPressed;
        Count += IsPressed ? 1 : -1;
        if (IsPressed) Play(PressVoiceId);
    }

    /// <summary>Plays the voice line that reads the post aloud.</summary>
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

    /// <summary>Stops the voice line when the feed is hidden or closed.</summary>
    protected override void OnDisable() => StopVoice();

    private void Play(string voiceId) =>
        voice = voiceId.Length >= 5 && int.TryParse(CharacterVoiceId, out var character) ? CharacterVoiceService.Instance.PlayForCharacterId(voiceId, character)
            : null;

    private IEnumerator WatchVoice()
    {
        // If the voice line could not be started, voice is null, and the loop ends at once.
        while (voice.Exists() && voice.IsPlaying) yield return null;
        IsPlaying = false;
        iconAction?.Invoke(this);
    }

    private void OnSnsIcon() => popupAction?.Invoke(this);
}
