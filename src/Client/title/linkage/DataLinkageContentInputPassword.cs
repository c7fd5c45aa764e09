namespace Tivane;

/// <summary>The password that belongs to a code.</summary>
public sealed class DataLinkageContentInputPassword : DataLinkageContentBase
{
    private const int LeastLength = 6;

    [FromScene] private StandardInputField passwordField = null!;

    /// <summary>Says that it is too short.</summary>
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
