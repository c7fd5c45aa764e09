using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The ways from the home screen to the options, the help, the licences and the game's pages.</summary>
public sealed class HomeMenu : Component, IViewDidAddHandler
{
    private const string HelpPath = "Tivane/View/Tutorial/Prefab/HomeDescription.prefab";

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        HelpPage.OpenOnce(HelpPath, FlagType.TUTORIAL_HOME);
        yield break;
    }

    private void OnOptions() => ViewService.Instance.AddView(new OptionPopupView.Context());

    private void OnHelp() => HelpPage.Open(HelpPath);

    private void OnPages() => ViewService.Instance.AddView(new TitleMenuView.Context());

    private void OnLicences() => ViewService.Instance.AddView(new LicensePopupView.Context());
}
