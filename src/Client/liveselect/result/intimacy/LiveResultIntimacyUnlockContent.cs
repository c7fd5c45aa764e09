namespace Tivane;

/// <summary>An idol who knows the player better from now on.</summary>
public sealed class LiveResultIntimacyUnlockContent : Component
{
    [FromScene] private ImageSelector characterImage = null!;
    [FromScene] private StandardText intimacyLevelText = null!, levelUpMessageText = null!, unlockContentText = null!;

    /// <summary>In the idol's key colour. What is seen over it is in her own.</summary>
    [FromScene] private Image frameImage = null!;
    [FromScene] private IdolColor ownColor = null!;

    public void SetUnlockContent(LiveResultCharacterStruct character, CharacterMstList idols)
    {
        var level = character.IntimacyUp.LevelAfter;
        var name = idols.ListData.Find(idol => idol.CharacterId == character.CharacterId)?.Name;
        characterImage.SelectedKey = character.CharacterId;
        intimacyLevelText.SetTextParams(level);
        levelUpMessageText.SetTextParams(name is null ? "" : LanguageService.Instance.Text(name), level);
        frameImage.Color = ColorHelper.GetColor(ColorHelper.GetCharacterKeyColor(character.CharacterId), 255);
        ownColor.Show(character.CharacterId);
        unlockContentText.SetTextParams(Describe(character.IntimacyUp));
    }

    /// <summary>A line for each thing.</summary>
    private static string Describe(IntimacyUpStruct up) => string.Join('\n',
    [
        .. (up.UnLockScenarioList?.ListData ?? []).Select(static story => LanguageService.Instance.Text("LiveResult031", story.Title)),
        .. (up.UnLockVoiceList?.ListData ?? []).Select(
            static voice => LanguageService.Instance.Text("LiveResult032", LanguageService.Instance.Text(voice.Title))),
    ]);
}
