namespace Tivane;

/// <summary>The input of the password that protects a transfer code.</summary>
public sealed class DataLinkageContentInputPassword : DataLinkageContentBase
{
    private const int LeastLength = 6;

    [FromScene] private StandardInputField passwordField = null!;

    /// <summary>Tells the player that the password is too short.</summary>
    [FromScene] private SceneObject alert = null!;

    public override bool Next()
    {
        OnEndEdit();
        return IsFinished;
    }

    private void OnEndEdit()
    {
        IsFinished = passwordField.Text.Length >= LeastLength;
        alert.Active = !IsFinished;
        if (IsFinished) manager.Password = passwordField.Text;
    }
}
