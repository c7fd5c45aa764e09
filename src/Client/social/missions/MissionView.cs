using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The missions and their rewards. This screen opens from the blackboard on the home screen.</summary>
public sealed class MissionView : OverHomeView
{
    [FromScene] private TabGroup tabGroup = null!;
    [FromScene] private MissionContent tabContent = null!;

    public enum TabType
    {
        Special = 0,
        Weekly = 1,
        Main = 2,

        /// <summary>Not used. New players' missions are on a board of their own, <see cref="BeginnerMissionView"/>.</summary>
        Newcomer = 3,
    }

    /// <summary>Returns the context of the screen where a mission can be done, or null if there is no such screen.</summary>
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
