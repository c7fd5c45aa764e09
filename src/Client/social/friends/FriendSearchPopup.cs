using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks for the id of the player to search for. Also shows the player's own id, to copy it for others.</summary>
public sealed class FriendSearchPopup : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private PlayerIdLabel playerId = null!;
    [FromScene] private StandardInputField searchId = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        playerId.Show(context.PlayerId);
        yield break;
    }

    private void OnClickSearchButton()
    {
        if (!IsClosing) context.SearchAction?.Invoke(searchId.Text);
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The id of the player who searches.</summary>
        public string PlayerId = "";
        public Action<string>? SearchAction;

        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("user/user", new UserStruct(), user => PlayerId = user.PlayerId);
    }
}
