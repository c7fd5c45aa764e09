namespace Tivane;

/// <summary>A single-line text input that removes all characters which the game's font can't draw.</summary>
public sealed class StandardInputField : TextField
{
    [FromScene] private bool isPlaySe = true;
    [FromScene] private SeId seId = SeId.SeCheck;

    public bool IsPlaySe { get => isPlaySe; set => isPlaySe = value; }

    public SeId SeId { get => seId; set => seId = value; }

    public void PlaySe() => ClickSound.Play(this, isPlaySe, seId);

    public override void OnSelect() => PlaySe();

    protected override void OnStart()
    {
        base.OnStart();
        OnValueChanged.Add(RemoveUnknownLetters);
    }

    /// <summary>
    /// Removes characters that the font can't draw. Setting the text raises the change event again, but then there is nothing left to remove.
    /// </summary>
    private void RemoveUnknownLetters(string value) => Text = FontHelper.GetFontExistString(value);
}
