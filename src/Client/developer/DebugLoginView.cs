using System.Collections;
using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Lets a developer log in with any user id, or with the account that is stored on the device. That account can be created here too.
/// </summary>
public sealed class DebugLoginView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private StandardInputField userIdInputField = null!;
    [FromScene] private StandardButton userIdLoginButton = null!, spCreateButton = null!, spLoginButton = null!;
    private Context context = new();

    /// <summary>The entered user id, or 0 if the text is not a number.</summary>
    private long UserId => long.TryParse(userIdInputField.Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id) ? id : 0;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        OnInputChanged();
        yield break;
    }

    public void OnInputChanged()
    {
        userIdLoginButton.Interactable = UserId != 0;
        spLoginButton.Interactable = LoginService.Instance.IsExistsSpAuthenticationData;
    }

    public void OnUserIdLogin()
    {
        if (UserId is not (not 0 and var id)) return;
        context.OnInputedUserId?.Invoke(id);
        ViewService.Instance.RemoveView(this);
    }

    public void OnSpLogin() => LoginService.Instance.EditorLoginFromSp(() => ViewService.Instance.RemoveView(this));

    public void OnSpCreate() => StartStep(Create());

    private IEnumerator Create()
    {
        spCreateButton.Enabled = false;
        yield return LoginService.Instance.CreateSpAuthenticationData();
        spCreateButton.Enabled = true;
        OnInputChanged();
    }

    public sealed class Context : TivaneViewContext
    {
        public Action<long>? OnInputedUserId;
        public Action? OnLoadSpAuthenticationData;
    }
}
