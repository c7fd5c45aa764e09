/*
 * Fills the pop-up from its context: title and number first, then a row for each listed idol once
 * the character records have come from the cache or the server. Without a context, a new one
 * stands in, which gives the placeholder title and no rows.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pop-up that lists the idols who appear in a story.</summary>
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
        // Has to finish before the loop, which looks up names in the list that the callback
        // stores.
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", new CharacterMstList(), list => idols = list);
        // Rows follow the order of the ids; an id without a character record gets no row.
        foreach (var id in context.CharacterIdList)
            if (idols!.ListData.Find(idol => idol.CharacterId == id) is { } idol)
                appearanceCharacterObject.Create<AppearanceCharacterObject>(appearanceCharacterGroup, row => row.SetAppearanceCharacter(id, idol.Name));
    }

    public sealed class Context : TivaneViewContext
    {
        public string Title = "";

        /// <summary>Whether to show the story's title. If false, a placeholder is shown instead.</summary>
        public bool IsUnlocked;
        public string ScenarioNo = "";
        public List<string> CharacterIdList = [];

        public override IEnumerator FillSample()
        {
            // Needs the main story list in the cache, and shows the title even if that story is
            // locked.
            var story = ScenarioSelectHelper.FirstStory;
            (Title, IsUnlocked, ScenarioNo, CharacterIdList) = (story.Title, true, $"{story.ScenarioNo}", story.CharacterIdList);
            yield break;
        }
    }
}
