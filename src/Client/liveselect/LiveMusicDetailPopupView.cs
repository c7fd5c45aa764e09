/*
 * Fetches one song's data from the server when the view loads and fills the texts from the reply.
 * The jacket picture comes last, so the credits don't wait for it. Without a context, the request
 * carries an empty id.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up with the credits of a song: singer, lyricist, composer and illustrator.</summary>
public sealed class LiveMusicDetailPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Image jacketIcon = null!;
    [FromScene] private StandardText musicTitleText = null!, singerText = null!, lyricistText = null!, composerText = null!, illustratorText = null!;

    /// <summary>The line that names the illustrator. Hidden if the song has none.</summary>
    [FromScene] private SceneObject illustratorArea = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var music = new MusicInfoStruct(viewLoadEvent.GetContext<Context>()?.MusicId ?? "");
        // The variable holds the request until the callback replaces it with the reply, so the
        // fields below may only be read after this yield.
        yield return APIService.Instance.SendAsync("music/info", music, reply => music = reply);
        musicTitleText.Text = music.Title;
        singerText.Text = music.Singer;
        lyricistText.Text = music.Lyricist;
        composerText.Text = music.Composer;
        illustratorText.Text = music.Penname;
        illustratorArea.Active = music.Penname.Length > 0;
        yield return jacketIcon.Load(PathHelper.JacketNamePath(music.Icon));
    }

    public sealed class Context : TivaneViewContext
    {
        public string MusicId = "";

        /// <summary>
        /// The present id is the search key and is then overwritten with the id of the song found.
        /// </summary>
        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(),
            list => MusicId = list.FindOrFirst(MusicId).MusicId);
    }
}
