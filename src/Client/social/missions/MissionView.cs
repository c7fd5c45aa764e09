using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What there is to do, and what it brings: the blackboard at home.</summary>
public sealed class MissionView : OverHomeView
{
    [FromScene] private TabGroup tabGroup = null!;
    [FromScene] private MissionContent tabContent = null!;

    public enum TabType
    {
        Special = 0,
        Weekly = 1,
        Main = 2,
        Newcomer = 3,
    }

    /// <summary>Where a mission is done, or none where there is nothing to open.</summary>
    public static TivaneViewContext? ContextOf(MissionSceneType type) => type switch
    {
        MissionSceneType.Live => new LiveSelectView.Context(),
        MissionSceneType.MainScenario => new MainScenarioSelectView.Context { IsFirstAccess = true },
        MissionSceneType.SecretScenario => new SecretScenarioSelectView.Context(),
        MissionSceneType.SideScenario => new SideScenarioSelectView.Context(),
        MissionSceneType.EventScenario => new EventScenarioSelectView.Context(),
        MissionSceneType.Offer => new OfferView.Context(),
        MissionSceneType.TrainingBoard => new IdolMenuTrainingView.Context(),
        MissionSceneType.Gacha => new GachaSelectView.Context(),
        _ => null,
    };

    protected override IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        tabGroup.SelectedIndex = (int)viewLoadEvent.GetContext<Context>()!.StartTabType;
        yield return tabContent.SetUp(tabGroup.SelectedIndex);
    }

    private void OnChangeTab(int index) => StartStep(tabContent.SetUp(index));

    public sealed class Context : OverHomeContext
    {
        public TabType StartTabType;
    }
}
