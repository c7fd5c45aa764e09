using System.Collections;

namespace Tivane;

/// <summary>A line in an idol's file. Until it opens, only its title can be read.</summary>
public sealed class BookVoiceObject : Component
{
    /// <summary>Stands for the words of a locked line.</summary>
    [FromScene] private string unlockedVoiceText = "？？？？？？？？？？";

    /// <summary>Seen while the line is heard, while it could be, and while it is locked.</summary>
    [FromScene] private SceneObject onObject = null!, offObject = null!, lockedObject = null!;
    [FromScene] private SceneObject unlockedMaskObject = null!, newIcon = null!;
    [FromScene] private StandardText titleText = null!, voiceWordText = null!;
    private BookVoiceStruct voice = new();
    private Action<BookVoiceObject>? onClick;

    public string VoiceId => voice.VoiceId;

    public string CharacterId => voice.CharacterId;

    public bool IsUnlocked => voice.IsUnlocked;

    public string Description => voice.Description;

    /// <summary>Called once, before the row is seen.</summary>
    public void SetVoice(BookVoiceStruct voice, Action<BookVoiceObject> onClick) => (this.voice, this.onClick) = (voice, onClick);

    public void ChangeVoiceIcon(bool isPlaying)
    {
        if (!IsUnlocked) return;
        onObject.Active = isPlaying;
        offObject.Active = !isPlaying;
    }

    /// <summary>It is no longer new, and shows itself for as long as it is heard.</summary>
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
        // No click comes before her voice.
        Get<StandardButton>()!.IsPlaySe = !IsUnlocked;
        titleText.SetTextId(voice.Title);
        if (IsUnlocked) voiceWordText.SetTextId(voice.Text);
        else voiceWordText.SetTextParams(unlockedVoiceText);
    }

    private void OnClickVoiceButton() => onClick?.Invoke(this);
}
