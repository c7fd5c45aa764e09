using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Tells who appears in a story.</summary>
public sealed class ScenarioAppearanceCharacterPopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private Template appearanceCharacterObject = null!;
    [FromScene] private SceneObject appearanceCharacterGroup = null!;
    [FromScene] private StandardText scenarioNoText = null!, titleText = null!;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        titleText.SetTextParams(ScenarioSelectHelper.TitleOf(context.Title, context.IsUnlocked));
        scenarioNoText.SetTextParams(context.ScenarioNo);
        CharacterMstList? idols = null;
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", new CharacterMstList(), list => idols = list);
        foreach (var id in context.CharacterIdList)
            if (idols!.ListData.Find(idol => idol.CharacterId == id) is { } idol)
                appearanceCharacterObject.Create<AppearanceCharacterObject>(appearanceCharacterGroup, row => row.SetAppearanceCharacter(id, idol.Name));
    }

    public sealed class Context : TivaneViewContext
    {
        public string Title = "";

        /// <summary>Otherwise the title stays hidden.</summary>
        public bool IsUnlocked;
        public string ScenarioNo = "";
        public List<string> CharacterIdList = [];

        public override IEnumerator FillSample()
        {
            var story = ScenarioSelectHelper.FirstStory;
            (Title, IsUnlocked, ScenarioNo, CharacterIdList) = (story.Title, true, $"{story.ScenarioNo}", story.CharacterIdList);
            yield break;
        }
    }
}
