using QIR.CORVANTE;

namespace Tivane;

/// <summary>The ways from the home screen to the options, the help, the licences and the game's pages.</summary>
public sealed class HomeMenu : Component
{
    private void OnOptions() => ViewService.Instance.AddView(new OptionPopupView.Context());

    private void OnHelp() => HelpPage.Open(HomeView.HelpPath);

    private void OnPages() => ViewService.Instance.AddView(new TitleMenuView.Context());

    private void OnLicences() => ViewService.Instance.AddView(new LicensePopupView.Context());
}
