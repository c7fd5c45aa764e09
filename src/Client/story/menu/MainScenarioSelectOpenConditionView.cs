using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pop-up that says how a locked story can be unlocked. Used for all kinds of stories, not only for the main story.</summary>
public sealed class MainScenarioSelectOpenConditionView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText bodyText = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        bodyText.SetTextParams(string.Join('\n', viewLoadEvent.GetContext<Context>()?.descriptionList ?? []));
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        public List<string> descriptionList = [];

        public override IEnumerator FillSample()
        {
            descriptionList =
                UserService.Instance.StructCache.Get<MainScenarioList>()!.ListData.Find(static story => story.Description.Count > 0)?.Description ?? ["Open"];
            yield break;
        }
    }
}
