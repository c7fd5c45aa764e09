using System.Collections;
using System.Numerics;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A show on the air: the lamp goes on, and what the idols say comes line by line. Who hears it to its end for the first time gets something.
/// </summary>
public sealed class RadioListenView : TivaneViewBase, IViewDidAddHandler
{
    /// <summary>How long a line can be read that nobody is heard saying.</summary>
    private const float SilentLineSeconds = 3;

    /// <summary>From the lamp to the talk, and how much longer it takes for a new show.</summary>
    [FromScene] private float fadeAnimationTime = 2, animationWaitTime = 2;

    /// <summary>Before the first line, and after each of them.</summary>
    [FromScene] private float talkStartTime = 1, talkPushInterval = 3;
    [FromScene] private StandardText times = null!, theme = null!;
    [FromScene] private SceneObject onAir = null!, radioListenObj = null!;
    [FromScene] private ScrollView scrollRect = null!;
    [FromScene] private SceneObject content = null!;
    [FromScene] private Template leftTalk = null!, rightTalk = null!;
    [FromScene] private StandardButton playButton = null!, pauseButton = null!;
    [FromScene] private RadioVoiceManager voiceManager = null!;
    [FromScene] private CueSheetLoader sheetLoader = null!;

    /// <summary>Those who talk stand behind the desk, and hop when it is their turn.</summary>
    [FromScene] private Hopping[] speakers = [];

    /// <summary>What is heard below the talk.</summary>
    [FromScene] private string talkBgmName = "";
    private RadioPlayStruct playStruct = new();
    private List<string> characterIdList = [];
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
        // The lamp comes with a flourish the first time only.
        if (!playStruct.IsNew)
            foreach (var part in onAir.Children.Skip(1).ToArray()) part.Destroy();
        onAir.Active = true;
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeJingle);
        ShowSpeakers(radio.CharacterIdList);
        opening = StartStep(Begin());
    }

    /// <summary>Whoever leaves takes neither voice nor music along.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        opening?.Stop();
        talk?.Stop();
        voiceManager.Stop();
        yield break;
    }

    /// <summary>Begins the talk, or goes on with it.</summary>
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

    /// <summary>Whoever has heard enough can read the rest.</summary>
    public void Skip()
    {
        if (isFinished) return;
        talk?.Stop();
        foreach (var line in playStruct.RadioTalkList.ListData) AddTalk(line);
        playStruct.RadioTalkList.ListData.Clear();
        StartStep(Finish());
    }

    /// <summary>Back to the radio. A show that was left in the middle stays new.</summary>
    public void Close()
    {
        if (isClosed) return;
        isClosed = true;
        ViewService.Instance.ChangeView(new RadioView.Context());
    }

    private IEnumerator Begin()
    {
        var voices = StartStep(Patience.WaitFor(StartStep(LoadVoices()), Patience.Wanted));
        yield return Wait.Seconds(fadeAnimationTime);
        // The jingle is over, and nobody waits in silence.
        BgmService.Instance.Play(talkBgmName, loop: true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond, isForVoices: true);
        if (playStruct.IsNew) yield return Wait.Seconds(animationWaitTime);
        // Whoever comes later is heard from there on; until then the show can be read.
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
        // The new line has its height only with the next picture.
        yield return null;
        Game.Layout.Rebuild(content);
        yield return null;
        scrollRect.NormalizedPosition = Vector2.Zero;
    }

    /// <summary>Once, however the end was reached.</summary>
    private IEnumerator Finish()
    {
        if (isFinished) yield break;
        isFinished = true;
        voiceManager.Stop();
        playButton.Interactable = pauseButton.Interactable = false;
        yield return ShowLast();
        // It would take the screen from under what the player has opened meanwhile, such as the shop.
        yield return Wait.While(() => ViewService.Instance.IsOpening || ViewService.Instance.Top != this);
        var goods = playStruct.Present.PresentGoodsList.ListData;
        if (playStruct.IsNew) yield return APIService.Instance.SendAsync("radio/firstplay", new RadioFirstPlayStruct(playStruct.RadioId));
        if (!playStruct.IsNew || goods.Count == 0) Close();
        else if (playStruct.IsAdopted) yield return PassingView.Open(new RadioAdoptionRewardPopupView.Context { Reward = goods[0], OnClose = Close }, Close);
        else yield return ItemAcceptPopupView.Open(goods, new() { OnClose = Close });
    }

    public sealed class Context : TivaneViewContext
    {
        public RadioStruct Radio = new();

        public override IEnumerator FillSample() => APIService.Instance.SendAsync("radio/collect", new RadioTopStruct(), top => Radio = top.Radio);
    }
}
