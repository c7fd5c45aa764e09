using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Where the player comes home to: his favourite idol waits there.</summary>
public sealed class HomeView : TivaneViewBase, IViewDidLoadHandler, IViewDidAddHandler
{
    [FromScene] private FavoriteIdol favorite = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // Whoever looks at this screen alone is nobody, and has neither rank nor money.
        if (LoginService.Instance.IsLogined) yield return GlobalMenuService.Instance.LoadGlobalMenu();
        yield return favorite.Load(UserService.Instance.StructCache.Get<UserStruct>()?.CharacterId);
    }

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: true);
        GlobalMenuService.Instance.Footer?.OpenMenu(isTapMenu: false);
        if (viewLoadEvent.GetContext<Context>()?.IsLogin == true) favorite.Welcome();
        yield break;
    }

    public class Context : TivaneViewContext
    {
        /// <summary>The player has just come from the title.</summary>
        public bool IsLogin;
    }
}
