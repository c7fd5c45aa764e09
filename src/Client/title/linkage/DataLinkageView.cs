using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Transfers an account to another device, step by step. One device shows a QR code and the other one reads it. The player then chooses with which
/// account the reading device continues.
/// </summary>
public sealed class DataLinkageView : FramedPopupView, IViewDidAddHandler
{
    private const string CameraPermission = "android.permission.CAMERA";

    /// <summary>Seconds between a tap on "next" and the next step.</summary>
    private const float SecondsToNext = 0.3f;

    /// <summary>The pop-up's frame. Hidden until the player has logged in.</summary>
    [FromScene] private SceneObject root = null!;

    /// <summary>
    /// The steps on a PC, which can only show a code; on a phone that reads a code; and on a phone that shows one. On phones, the first step is
    /// always the choice between reading and showing.
    /// </summary>
    [FromScene] private DataLinkageStep[] dataLinkageStepListPC = [], dataLinkageStepListSP = [], dataLinkageStepListSP2 = [];

    [FromScene] private StandardText title = null!, bodyText = null!;
    [FromScene] private SceneObject container = null!;
    [FromScene] private ButtonSetting[] buttonList = [];
    [FromScene] private StandardButton notesButton = null!;
    private readonly DataLinkageManager manager = new();
    private DataLinkageStep[] dataLinkageStepList = [];
    private DataLinkageContentBase? currentContent;

    /// <summary>
    /// The index of the current step in <see cref="dataLinkageStepList"/>. It equals the length of the list when the transfer is complete.
    /// </summary>
    private int currentSteps;

    /// <summary>Whether this device shows the QR code instead of reading it. Only set on phones.</summary>
    private bool isQR;

    /// <summary>Whether the next step is about to open. Until then, the buttons for other steps have no effect.</summary>
    private bool isClickedNext;
    private Context context = new();
    private Step? linking, showing;

    public enum ViewType
    {
        Title = 0,
        Home = 1,
    }

    /// <summary>The buttons below a step. "No" goes back by one step, "Yes" starts the transfer.</summary>
    public enum ButtonType
    {
        Cancel = 0,
        Next = 1,
        No = 2,
        Yes = 3,
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        // Starts a step of its own, as it may open the terms of service. Input is locked until OnViewDidAdd has ended, so the player couldn't accept
        // them before that.
        Initialize();
        yield break;
    }

    private void Initialize() => StartStep(Setup(), resumable: true);

    private IEnumerator Setup()
    {
        if (QIR.CORVANTE.PlatformHelper.IsSP && !LoginService.Instance.IsLogined && ViewService.Instance.GetView<TitleView>() is not null)
        {
            yield return LoginService.Instance.Login(TitleView.TosCoroutine);
            if (!LoginService.Instance.IsLogined)
            {
                ViewService.Instance.RemoveView(this);
                yield break;
            }
            yield return APIHelper.SendOrFindCacheAsync("user/user", new UserStruct());
        }
        root.Active = true;
        var isPC = QIR.CORVANTE.PlatformHelper.IsPC;
        notesButton.Object.Active = !isPC;
        dataLinkageStepList = isPC ? dataLinkageStepListPC : dataLinkageStepListSP;
        (manager.OnNext, manager.OnCancel, manager.OnSelectQR, manager.OnSelectReader) = (OnNext, OnClose, () => SetSteps(true), () => SetSteps(false));
        ShowStep();
        if (!RuntimePermissionService.Instance.HasPermission(CameraPermission)) RuntimePermissionService.Instance.RequestPermissions([CameraPermission]);
    }

    /// <summary>Sets the steps for showing or for reading a code. The player can go back and choose again.</summary>
    private void SetSteps(bool isQR)
    {
        this.isQR = isQR;
        dataLinkageStepList = isQR ? dataLinkageStepListSP2 : dataLinkageStepListSP;
    }

    private void ShowStep()
    {
        if (currentSteps == dataLinkageStepList.Length)
        {
            OnClose();
            return;
        }
        var step = dataLinkageStepList[currentSteps];
        currentContent = step.bodyTextId.Length > 0 ? null : step.content!.Create<DataLinkageContentBase>(container);
        showing?.Stop();
        showing = StartStep(Show(step, currentContent), resumable: true);
    }

    private IEnumerator Show(DataLinkageStep step, DataLinkageContentBase? content)
    {
        if (content is not null)
        {
            var group = content.Object.Add<CanvasGroup>();
            group.Alpha = 0;
            content.Initialize(manager);
            while (!content.IsReady) yield return null;
            group.Alpha = 1;
        }
        title.Object.Active = step.titleTextId.Length > 0;
        title.SetTextId(step.titleTextId);
        foreach (var button in buttonList) button.Button!.Object.Active = step.buttonTypeList.Contains(button.Type);
        foreach (var old in container.Children.Where(child => child != content?.Object).ToArray()) old.Destroy();
        bodyText.Object.Active = step.bodyTextId.Length > 0;
        if (step.bodyTextId.Length > 0) bodyText.SetTextId(step.bodyTextId);
    }

    private void OnNext()
    {
        if (isClickedNext || IsClosing || currentContent is not null && !currentContent.Next()) return;
        isClickedNext = true;
        StartStep(Advance(), resumable: true);
    }

    private IEnumerator Advance()
    {
        yield return Wait.Seconds(SecondsToNext);
        if (IsClosing) yield break;
        currentSteps++;
        ShowStep();
        isClickedNext = false;
    }

    private void OnPrev()
    {
        if (isClickedNext || IsClosing || currentSteps == 0) return;
        currentSteps--;
        ShowStep();
    }

    protected override void OnClose() => Close(root.Active && currentSteps == dataLinkageStepList.Length ? ShowEndMessage : null);

    private void ShowEndMessage() => ViewService.Instance.AddView(new CommonConfirmView.YesContext
    {
        TitleTextId = "Embed.Linkage001",
        BodyTextId = isQR || QIR.CORVANTE.PlatformHelper.IsPC ? "Embed.Linkage033" : context.viewType == ViewType.Title ? "Embed.Linkage029"
            : "Embed.Linkage030",
        isDisplayBackground = true,
        OnYes = static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap(),
    });

    private void OnClickLinkageButton()
    {
        if (manager.SelectedUserStruct is { } chosen && !isClickedNext && !IsClosing && linking is null or { HasEnded: true })
            linking = StartStep(Link(chosen));
    }

    /// <summary>
    /// Requests a login for the selected account and saves it in place of the device's old one. The game uses it from the next start on.
    /// </summary>
    private IEnumerator Link(DataLinkageUserStruct chosen)
    {
        using var input = InputService.Instance.ScopeLock();
        DataLinkageSelectStruct reply = null!;
        yield return APIService.Instance.SendAsync("linkage/select",
            new DataLinkageSelectStruct { LinkageId = manager.LinkageId, Token = manager.Token, Password = manager.Password, UserId = chosen.UserId },
            received => reply = received);
        var isDone = reply.StatusCode == StatusCode.OK;
        var refusal = "Embed.Linkage038";
        if (isDone && reply is { GuestId.Length: > 0, AuthToken.Length: > 0 })
        {
            var path = LoginHelper.GetSpAuthenticationDataPath(ConfigService.Instance.Environment!.Environment);
            var save = Game.Jobs.Run(() =>
            {
                LoginHelper.SaveSpAuthenticationData(path, new() { GuestId = reply.GuestId, AuthToken = reply.AuthToken });
                return true;
            });
            yield return save;
            if (save.Error is { } error)
            {
                Game.Log.Line($"The new login could not be saved: {error.Message}");
                if (ErrorKinds.Of(error) == ErrorKind.DiskFull) refusal = "Embed.StorageError001";
                isDone = false;
            }
        }
        if (isDone) OnNext();
        else DataLinkageManager.ShowMessage(refusal, OnClose);
    }

    private void OnClickNotesButton() => ViewService.Instance.AddView(new DataLinkageNotesView.Context());

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The screen from which the view was opened.</summary>
        public ViewType viewType;

        /// <summary>Logs in first. Without a login, the view would start by asking for the terms of service.</summary>
        public override IEnumerator FillSample()
        {
            var login = LoginService.Instance;
            var hasEnded = login.IsLogined;
            if (!hasEnded) login.EditorLoginFromSp(() => hasEnded = true);
            yield return Wait.Until(() => hasEnded || ErrorService.Instance.IsShow);
            if (login.IsLogined) yield return APIHelper.SendOrFindCacheAsync("user/user", new UserStruct());
        }
    }

    public sealed class DataLinkageStep
    {
        /// <summary>Numbers the steps for readers of the scene file. The code doesn't use it.</summary>
        [FromScene] public int id;

        /// <summary>Text id; empty for a step without a title.</summary>
        [FromScene] public string titleTextId = "";

        /// <summary>Text id of the message in a step that has no <see cref="content"/>.</summary>
        [FromScene] public string bodyTextId = "";

        [FromScene] public Template? content;

        /// <summary>The buttons that are visible in this step.</summary>
        [FromScene] public ButtonType[] buttonTypeList = [];
    }

    public sealed class ButtonSetting
    {
        [FromScene] public ButtonType Type;
        [FromScene] public StandardButton? Button;
    }
}
