using System.Collections;

namespace Tivane;

/// <summary>Menu of the secret stories: first the idols, then the cards of one idol, then the stories of one card.</summary>
public sealed class SecretScenarioSelectView : ScenarioAreaSelectView<SecretScenarioList, SecretScenarioStruct>
{
    /// <summary>Index of the area that lists the cards of one idol.</summary>
    private const int CharacterCard = 1;

    [FromScene] private Template cardObject = null!;
    [FromScene] private SceneObject cardGroup = null!, noCardTextObject = null!;
    [FromScene] private StandardText characterName = null!;

    /// <summary>Picture of the idol whose cards are listed.</summary>
    [FromScene] private Image characterImage = null!;
    [FromScene] private CharacterSelectButton[] buttons = [];
    [FromScene] private SecretScenarioSelectArea selectArea = null!;

    protected override void OnCreate()
    {
        foreach (var idol in buttons)
        {
            idol.CharacterButton.OnClick.Add(() => OnCharacterSelect(idol.CharacterId));
            idol.NameButton.OnClick.Add(() => OnCharacterSelect(idol.CharacterId));
        }
    }

    protected override IEnumerator ShowGroups()
    {
        foreach (var idol in buttons)
        {
            ScenarioSelectHelper.ShowName(idol.NameText, idol.CharacterId);
            idol.NewObject.Active = Stories.Exists(story => story.IsNew && story.CharacterId == idol.CharacterId);
        }
        yield break;
    }

    protected override IEnumerator ShowBetween(SecretScenarioStruct story) => CreateSelectCharacterCard(story.CharacterId);

    protected override IEnumerator SetScenarioArea(SecretScenarioStruct story) =>
        selectArea.SetScenarioArea(story, Stories.Where(other => other.CardId == story.CardId), UpdateScenario);

    private void OnCharacterSelect(string characterId) => Open(CharacterCard, CreateSelectCharacterCard(characterId));

    /// <summary>Lists the cards of one idol, the rarest first.</summary>
    private IEnumerator CreateSelectCharacterCard(string characterId)
    {
        ScenarioSelectHelper.ShowName(characterName, characterId);
        characterImage.Load(PathHelper.SmallCharacterImagePath(characterId));
        var cards = Stories.Where(story => story.CharacterId == characterId).GroupBy(static story => story.CardId)
            .OrderByDescending(static stories => stories.First().Rarity);
        return ShowButtons<SecretScenarioCard>(cards, cardObject, (cell, stories) => cell.SetScenarioCard(stories, OpenScenarioSelectArea), cardGroup,
            noCardTextObject);
    }

    /// <summary>An idol in the first area of the menu. A tap on her picture or her name opens her cards.</summary>
    public sealed class CharacterSelectButton
    {
        public string CharacterId = "";
        public StandardButton CharacterButton = null!;
        public StandardButton NameButton = null!;
        public StandardText NameText = null!;
        public SceneObject NewObject = null!;
    }

    public sealed class Context : TivaneViewContext;
}
