using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Main menu of the stories. The player's favourite idol says a greeting, and a button leads to the menu of each kind of story.</summary>
public sealed class ScenarioSelectView : TivaneViewBase, IViewDidLoadHandler, IViewDidChangeHandler
{
    /// <summary>The "new" marks on the buttons, in the order of <see cref="ScenarioType"/>.</summary>
    [FromScene] private SceneObject[] newObjects = [];
    [FromScene] private ScenarioSelectViewChangeAnimation viewChangeAnimation = null!;
    [FromScene] private CommonCharacterCard characterCard = null!;
    [FromScene] private IdolColor background = null!;
    [FromScene] private CharacterVoiceId[] voiceIds = [];
    private ScenarioTopStruct scenarioTopStruct = new();

    /// <summary>
    /// The buttons of this menu. The type of the same name outside this class contains the server's numbers for the kinds of stories.
    /// </summary>
    public enum ScenarioType
    {
        Main = 0,
        Side = 1,
        Secret = 2,
        Event = 3,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var (user, cards) = (new UserStruct(), new UserCardList());
        yield return APIHelper.SideBySide(
            APIService.Instance.SendAsync("scenario/collect", new ScenarioTopStruct(), reply => scenarioTopStruct = reply),
            APIHelper.SendOrFindCacheAsync("setting/get", new UserOptionSettingsStruct(PlatformHelper.PlatformType)),
            APIHelper.SendOrFindCacheAsync("user/user", user, found => user = found),
            APIHelper.SendOrFindCacheAsync("card/collect", cards, list => cards = list));
        yield return ScenarioSelectHelper.OpenGlobalMenu();
        yield return LoadFavoriteCharacterIcon(user, cards.ListData.Find(card => card.UserCardId == user.UserCardId));
        SetSelectButton();
        Greet();
        HelpPage.OpenOnce(FlagType.TUTORIAL_STORY);
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        viewChangeAnimation.IsBack = viewLoadEvent.GetContext<Context>() is { isBack: true };
        yield break;
    }

    private IEnumerator LoadFavoriteCharacterIcon(UserStruct user, UserCardStruct? card)
    {
        if (card is null || !APIHelper.IsSettingId(card.CardId)) yield break;
        background.Show(int.Parse(user.CharacterId));
        yield return Timeouts.WaitFor(StartStep(
            characterCard.LoadCard(card.CardId, CommonCharacterCard.CardType.Large, CommonCharacterCard.CardDecorationType.NoBackground, isSetNative: false)));
    }

    private void SetSelectButton()
    {
        var lists = UserService.Instance.StructCache;
        Mark(ScenarioType.Main, lists.Get<MainScenarioList>()?.ListData.Exists(static story => story is { ChapterNo: not 0, ScenarioNo: not 0, IsNew: true }));
        Mark(ScenarioType.Side, lists.Get<SideScenarioList>()?.ListData.Exists(static story => story.IsNew));
        Mark(ScenarioType.Secret, lists.Get<SecretScenarioList>()?.ListData.Exists(static story => story.IsNew));
        Mark(ScenarioType.Event, lists.Get<EventScenarioList>()?.ListData.Exists(static story => story.IsNew));

        void Mark(ScenarioType type, bool? isNew) => newObjects[(int)type].Active = isNew == true;
    }

    private void Greet() => CharacterVoiceService.Instance.Play(voiceIds, UserService.Instance.StructCache.Get<UserStruct>()?.CharacterId);

    private void OnClickMainScenarioButton() => GoTo(new MainScenarioSelectView.Context { IsFirstAccess = scenarioTopStruct.IsFirstAccess });

    private void OnClickSideScenarioButton() => GoTo(new SideScenarioSelectView.Context());

    private void OnClickSercretScenarioButton() => GoTo(new SecretScenarioSelectView.Context());

    private void OnClickEventScenarioButton() => GoTo(new EventScenarioSelectView.Context());

    private void GoTo(ViewContext menu)
    {
        viewChangeAnimation.IsBack = false;
        ViewService.Instance.ChangeView(menu);
    }

    private void OnClickBackButton() => ViewService.Instance.ChangeView(new HomeView.Context());

    private void OnClickDescription() => HelpPage.Open(FlagType.TUTORIAL_STORY);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Whether the player returns from one of the story menus. The opening animation then plays in the other direction.</summary>
        public bool isBack;
    }
}
