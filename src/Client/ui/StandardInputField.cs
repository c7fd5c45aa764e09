namespace Tivane;

/// <summary>A line of text that the player edits, made of nothing but characters that the game's font can draw.</summary>
public sealed class StandardInputField : TextField
{
    [FromScene] private bool isPlaySe = true;
    [FromScene] private SeId seId = SeId.SeCheck;

    /// <summary>Says that a letter can't be written here.</summary>
    [FromScene] private Animator? refusal;

    public bool IsPlaySe { get => isPlaySe; set => isPlaySe = value; }

    public SeId SeId { get => seId; set => seId = value; }

    public void PlaySe() => ClickSound.Play(this, isPlaySe, seId);

    public override void OnSelect() => PlaySe();

    protected override void OnStart()
    {
        base.OnStart();
        OnValueChanged.Add(RemoveUnknownLetters);
    }

    protected override void OnUnknownLetter() => refusal?.Play("Refuse", 0, 0);

    /// <summary>Setting the text raises the event once more, and then nothing is left to take out.</summary>
    private void RemoveUnknownLetters(string value) => Text = FontHelper.GetFontExistString(value);
}
