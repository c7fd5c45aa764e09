/*
 * Completes a context that lacks data for its view, by requests to the server. Fill picks a case
 * by the context's type and, except for a live's result, only if the value is missing; a context
 * that matches no case stays unchanged. Both live cases go through Start, which hands the server's
 * answer to a callback that stores it in the context.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What views need, and nobody writes down: the first song at its easiest, the player's first unit, his first card.</summary>
internal static class SampleContext
{
    private const int DeckIndex = 1, MusicFadeMilliSec = 500;

    /// <summary>Leaves everything as it is that the context has already. Another song can be asked for by its id: <c>LiveStartStruct.PlaymusicId=6100000023</c>.</summary>
    public static IEnumerator Fill(ViewContext? context)
    {
        switch (context)
        {
            // A struct with only a PlaymusicId still matches, because its LiveMusic is null, and
            // Start then uses that id.
            case LiveView.Context { PlayBgm: "", LiveStartStruct: null or { LiveMusic: null } } live:
                yield return Start(live.LiveStartStruct, live.IsAuto, start => live.LiveStartStruct = start);
                BgmService.Instance.Stop(MusicFadeMilliSec);
                break;
            case LiveResultView.Context result:
                // The server counts only what it has seen begin; the song may still be called what the developer likes.
                var music = result.LiveStartStruct?.LiveMusic;
                // Replaces the whole LiveStartStruct, so the given music is kept above and put
                // back at the end.
                yield return Start(result.LiveStartStruct, isAuto: false, start => result.LiveStartStruct = start);
                // Has to run before the counts are filled in, which would make this condition
                // false, and before the given music returns, because the rank list is read from
                // the server's.
                if (result is { Score: 0, Perfect: 0, Great: 0, Good: 0, Miss: 0 }) result.Score = result.LiveStartStruct!.LiveMusic!.LiveScoreRankList!.ListData.Max(static row => row.Score);
                // With Score=1200 and no counts, the score stays 1200 and the counts still get
                // these values.
                if (result is { Perfect: 0, Great: 0, Good: 0, Miss: 0 }) (result.Perfect, result.Great, result.Good, result.Miss, result.MaxCombo) = (148, 21, 6, 2, 93);
                result.LiveStartStruct!.LiveMusic = music ?? result.LiveStartStruct.LiveMusic;
                break;
            case LiveSelectDeckView.Context { MusicStruct: null } deck:
                yield return APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(), list => deck.MusicStruct = list.ListData[0]);
                break;
            case LiveMissionPopupView.LiveSelectContext { SelectMusicStruct: null } missions:
                yield return APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(), list => missions.SelectMusicStruct = list.ListData[0]);
                break;
            case DeckCenterChangePopupView.Context { UserDeckStruct: null } center:
                yield return APIHelper.SendOrFindCacheAsync("deck/collect", new UserDeckList(), decks => center.UserDeckStruct = decks.ListData[0]);
                break;
            case IdolMenuFavoritePopupView.Context { DetailCard: null } favourite:
                yield return APIHelper.SendOrFindCacheAsync("card/collect", new UserCardList(), cards => favourite.DetailCard = cards.ListData[0]);
                break;
        }
    }

    private static IEnumerator Start(LiveStartStruct? wanted, bool isAuto, Action<LiveStartStruct> onStart)
    {
        var playmusicId = wanted?.PlaymusicId;
        // Without an id, the song with the lowest DisplayOrder is taken. The callback sets the
        // local variable, so this request must end before the next one is built.
        if (string.IsNullOrEmpty(playmusicId))
            yield return APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(), list => playmusicId = list.ListData.MinBy(static music => music.DisplayOrder)!.PlaymusicList.ListData[0].PlaymusicId);
        yield return APIService.Instance.SendAsync("live/livestartstructnew", new LiveStartStruct(playmusicId!, new(DeckIndex), new(), isAuto, wanted?.LiveBoost ?? LiveBoostType.None), onStart);
    }
}
