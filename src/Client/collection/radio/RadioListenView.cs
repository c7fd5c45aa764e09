using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Plays a radio show: the idols' lines appear one by one, with their voices. The first time the player finishes a show, even by skipping, there is a
/// reward.
/// </summary>
public sealed class RadioListenView : TivaneViewBase, IViewDidAddHandler
{
    /// <summary>Seconds for reading a line of the radio show that has no voice.</summary>
    private const float SilentLineSeconds = 3;

    /// <summary>
    /// Seconds from the lighting of the "on air" lamp to the talk. The second value is added for a new show, whose opening is longer.
    /// </summary>
    [FromScene] private float fadeAnimationTime = 2, animationWaitTime = 2;

    /// <summary>Seconds before the first line of the radio show, and after each line.</summary>
    [FromScene] private float talkStartTime = 1, talkPushInterval = 3;

    /// <summary>The number of the radio show, and its theme.</summary>
    [FromScene] private StandardText times = null!, theme = null!;
    [FromScene] private SceneObject onAir = null!, radioListenObj = null!;
    [FromScene] private ScrollView scrollRect = null!;
    [FromScene] private SceneObject content = null!;
    [FromScene] private Template leftTalk = null!, rightTalk = null!;
    [FromScene] private StandardButton playButton = null!, pauseButton = null!;
    [FromScene] private RadioVoiceManager voiceManager = null!;
    [FromScene] private CueSheetLoader sheetLoader = null!;

    /// <summary>The idols behind the desk, in the order of the radio show's data. An idol hops when one of her lines starts.</summary>
    [FromScene] private Hopping[] speakers = [];

    /// <summary>Path of the background music that plays while the idols talk.</summary>
    [FromScene] private string talkBgmName = "";
    private RadioPlayStruct playStruct = new();
    private List<string> characterIdList = [];

    /// <summary>The steps that play the show's opening and the idols' talk.</summary>
    private Step? opening, talk;
    private bool isPaused, isFinished, isClosed;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        var radio = viewLoadEvent.GetContext<Context>()!.Radio;
        times.SetTextParams(radio.RadioNo);
        theme.SetTextId(radio.Theme);
        yield return APIService.Instance.SendAsync("radio/collectplay", new RadioPlayStruct(radio.RadioId), reply => playStruct = reply);
        // Only a new show has the full opening animation. For other shows, all of its parts except the lamp are removed.
        if (!playStruct.IsNew)
            foreach (var part in onAir.Children.Skip(1).ToArray()) part.Destroy();
        onAir.Active = true;
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeJingle);
        ShowSpeakers(radio.CharacterIdList);
        opening = StartStep(Begin());
    }

    /// <summary>Stops the talk and its voices, and the opening that would otherwise start the show's music after the screen has closed.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        opening?.Stop();
        talk?.Stop();
        voiceManager.Stop();
        yield break;
    }

    /// <summary>Starts or resumes the talk of the radio show.</summary>
    public void Play()
    {
        (playButton.Object.Active, pauseButton.Object.Active) = (false, true);
        isPaused = false;
        voiceManager.UnPause();
        talk ??= StartStep(Talk());
    }

    public void Pause()
    {
        (playButton.Object.Active, pauseButton.Object.Active) = (true, false);
        isPaused = true;
        voiceManager.Pause();
    }

    /// <summary>Displays all remaining lines of the radio show at once, then ends the show.</summary>
    public void Skip()
    {
        if (isFinished) return;
        talk?.Stop();
        foreach (var line in playStruct.RadioTalkList.ListData) AddTalk(line);
        playStruct.RadioTalkList.ListData.Clear();
        StartStep(Finish());
    }

    /// <summary>Returns to the radio's main screen. A show that the player has left before its end stays marked as new.</summary>
    public void Close()
    {
        if (isClosed) return;
        isClosed = true;
        ViewService.Instance.ChangeView(new RadioView.Context());
    }

    /// <summary>Plays the opening of the radio show while the voices load, then starts the talk.</summary>
    private IEnumerator Begin()
    {
        var voices = StartStep(Timeouts.WaitFor(StartStep(LoadVoices()), Timeouts.MainContent));
        yield return Wait.Seconds(fadeAnimationTime);
        // The opening jingle has ended. The music plays already while the voices are still loading.
        BgmService.Instance.Play(talkBgmName, loop: true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond, isForVoices: true);
        if (playStruct.IsNew) yield return Wait.Seconds(animationWaitTime);
        // Waits for the voices only for a limited time. Voices that load later are heard from then on; before that, the lines are text only.
        yield return voices;
        radioListenObj.Active = true;
        Play();
    }

    private void ShowSpeakers(List<string> characterIds)
    {
        characterIdList = characterIds;
        for (var i = 0; i < speakers.Length; i++)
        {
            speakers[i].Object.Active = i < characterIds.Count;
            if (i < characterIds.Count) speakers[i].Get<Image>()!.Load(PathHelper.SmallCharacterImagePath(characterIds[i]));
        }
    }

    private IEnumerator LoadVoices()
    {
        foreach (var line in playStruct.RadioTalkList.ListData.Where(static line => line.IsVoiced)
            .DistinctBy(static line => BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, line.VoiceId)).ToArray())
            yield return sheetLoader.LoadCue(line.VoiceId);
    }

    private IEnumerator Talk()
    {
        yield return Wait.Seconds(talkStartTime);
        yield return Wait.While(() => isPaused);
        var lines = playStruct.RadioTalkList.ListData;
        while (lines.Count > 0)
        {
            var line = lines[0];
            lines.RemoveAt(0);
            AddTalk(line);
            if (characterIdList.IndexOf(line.CharacterId) is >= 0 and var place && place < speakers.Length) speakers[place].Hop();
            yield return ShowLast();
            if (line.IsVoiced && voiceManager.Play(line.VoiceId, line.CharacterId)) yield return Wait.While(() => voiceManager.IsPlaying);
            else yield return Wait.Seconds(SilentLineSeconds);
            yield return Wait.Seconds(talkPushInterval);
            yield return Wait.While(() => isPaused);
        }
        yield return Finish();
    }

    private void AddTalk(RadioTalkStruct line) =>
        (line.Position == RadioCharacterPosition.Left ? leftTalk : rightTalk).Create<RadioTalk>(content, talk => talk.Initialize(line));

    private IEnumerator ShowLast()
    {
        // The layout contains the new line's height only from the next frame on.
        yield return null;
        Game.Layout.Rebuild(content);
        yield return null;
        scrollRect.NormalizedPosition = Vector2.Zero;
    }

    /// <summary>Ends the radio show: gives the reward if the show is new, then closes the screen. Does nothing when called again.</summary>
    private IEnumerator Finish()
    {
        if (isFinished) yield break;
        isFinished = true;
        voiceManager.Stop();
        playButton.Interactable = pauseButton.Interactable = false;
        yield return ShowLast();
        // Waits until this screen is on top. Closing it earlier would replace a screen that the player has opened meanwhile, such as the shop.
        yield return Wait.While(() => ViewService.Instance.IsOpening || ViewService.Instance.Top != this);
        var goods = playStruct.Present.PresentGoodsList.ListData;
        if (playStruct.IsNew) yield return APIService.Instance.SendAsync("radio/firstplay", new RadioFirstPlayStruct(playStruct.RadioId));
        if (!playStruct.IsNew || playStruct.IsAdopted && goods.Count == 0) Close();
        else if (playStruct.IsAdopted) yield return PassingView.Open(new RadioAdoptionRewardPopupView.Context { Reward = goods[0], OnClose = Close }, Close);
        else yield return ItemAcceptPopupView.Open(goods, new() { OnClose = Close });
    }

    public sealed class Context : TivaneViewContext
    {
        public RadioStruct Radio = new();

        public override IEnumerator FillSample() => APIService.Instance.SendAsync("radio/collect", new RadioTopStruct(), top => Radio = top.Radio);
    }
}
