using System.Collections;

namespace Tivane;

/// <summary>Row for a spoken line in an idol's file. A locked line shows only its title.</summary>
public sealed class BookVoiceObject : Component
{
    /// <summary>Shown instead of the words of a locked spoken line, in spite of the name.</summary>
    [FromScene] private string unlockedVoiceText = "？？？？？？？？？？";

    /// <summary>Icons for a spoken line that is playing, one that can be played, and one that is locked.</summary>
    [FromScene] private SceneObject onObject = null!, offObject = null!, lockedObject = null!;

    /// <summary>Covers the row of a locked spoken line, in spite of the name.</summary>
    [FromScene] private SceneObject unlockedMaskObject = null!, newIcon = null!;
    [FromScene] private StandardText titleText = null!, voiceWordText = null!;
    private BookVoiceStruct voice = new();
    private Action<BookVoiceObject>? onClick;

    public string VoiceId => voice.VoiceId;

    public string CharacterId => voice.CharacterId;

    public bool IsUnlocked => voice.IsUnlocked;

    public string Description => voice.Description;

    /// <summary>
    /// Sets the spoken line that this row shows. Must be called before the row becomes active, because <see cref="OnCreate"/> reads the line.
    /// </summary>
    public void SetVoice(BookVoiceStruct voice, Action<BookVoiceObject> onClick) => (this.voice, this.onClick) = (voice, onClick);

    public void ChangeVoiceIcon(bool isPlaying)
    {
        if (!IsUnlocked) return;
        onObject.Active = isPlaying;
        offObject.Active = !isPlaying;
    }

    /// <summary>Removes the mark that the spoken line is new, and shows the icon for playing until the line has ended.</summary>
    public IEnumerator CheckPlayingVoice(SoundUlvoVoicePlayer player)
    {
        voice.IsNew = newIcon.Active = false;
        ChangeVoiceIcon(true);
        while (player.Exists() && player.IsPlaying) yield return null;
        ChangeVoiceIcon(false);
    }

    protected override void OnCreate()
    {
        offObject.Active = IsUnlocked;
        onObject.Active = false;
        lockedObject.Active = unlockedMaskObject.Active = !IsUnlocked;
        newIcon.Active = voice.IsNew;
        // An unlocked line has no click sound, because that would be heard together with the idol's voice.
        Get<StandardButton>()!.IsPlaySe = !IsUnlocked;
        titleText.SetTextId(voice.Title);
        if (IsUnlocked) voiceWordText.SetTextId(voice.Text);
        else voiceWordText.SetTextParams(unlockedVoiceText);
    }

    private void OnClickVoiceButton() => onClick?.Invoke(this);
}
