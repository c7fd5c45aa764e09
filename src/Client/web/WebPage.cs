using System.Numerics;
using System.Text;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows simple web pages in the style of the game. <see cref="PageReader"/> lists the HTML that they may contain. Links within the information site
/// open here, all others in the player's browser.
/// </summary>
public sealed class WebPage : Component, ILateUpdate
{
    /// <summary>The object that contains everything visible of the page.</summary>
    [FromScene] private SceneObject window = null!;

    [FromScene] private ScrollView scroll = null!;

    /// <summary>The templates for the blocks of a page: one for each <see cref="PageBlockKind"/>, in the order of that enum.</summary>
    [FromScene] private Template[] blocks = [];

    private (int Left, int Top, int Right, int Bottom) margins;
    private WebRequest? request;

    /// <summary>The address of the page that is shown. Its links and pictures are relative to it.</summary>
    private string address = "";
    private IReadOnlyList<PageBlock> page = [];

    /// <summary>
    /// Raised when a page has arrived, with its address after all redirects. A page outside the information site has opened in the browser instead.
    /// </summary>
    public event Action<string>? Loaded;

    /// <summary>
    /// Raised when a page couldn't be loaded, with the error message. The message is empty if the server has replied with an error status. The page
    /// that was shown before stays.
    /// </summary>
    public event Action<string>? Failed;

    public bool IsLoading => request is not null;

    public bool IsVisible { get => window.Active; set => window.Active = value; }

    /// <summary>Sets the distances between the page and the edges of the screen, in pixels.</summary>
    public void SetMargins(int left, int top, int right, int bottom) => margins = (left, top, right, bottom);

    public void Load(string url)
    {
        request?.Dispose();
        request = new(HttpMethod.Get, url) { Timeout = Timeouts.WebPage, Decode = static bytes => PageReader.Read(Encoding.UTF8.GetString(bytes)) };
        request.Send();
    }

    /// <summary>Shows a message above the page.</summary>
    public void ShowNotice(string text) => Show([new(PageBlockKind.Notice, text, []), .. page]);

    /// <param name="link">The address as written in the page. It may be relative to the page's own address.</param>
    public void Follow(string link)
    {
        if (!Uri.TryCreate(new Uri(address), link, out var target)) return;
        if (InformationPage.IsInside(target.AbsoluteUri)) Load(target.AbsoluteUri);
        else UrlHelper.OpenUrlWithNewTab(target.AbsoluteUri);
    }

    /// <summary>Returns the path of a picture below the address of the information site; an empty text for pictures of other sites.</summary>
    public string PathOf(string source) => Uri.TryCreate(new Uri(address), source, out var target) ? InformationPage.PathOf(target.AbsoluteUri) : "";

    public void LateUpdate()
    {
        ApplyMargins();
        if (request is not { IsDone: true } answered) return;
        request = null;
        using (answered) Receive(answered);
    }

    protected override void OnDestroy() => request?.Dispose();

    private void Receive(WebRequest answered)
    {
        if (answered.IsError || answered.ResponseCode != 200)
        {
            Game.Log.Warning($"A web page can't be loaded: {(answered.IsError ? answered.Error : $"{answered.ResponseCode} from {answered.FinalUrl}")}");
            Failed?.Invoke(answered.Error);
            return;
        }
        if (InformationPage.IsInside(answered.FinalUrl))
        {
            (address, page) = (answered.FinalUrl, (IReadOnlyList<PageBlock>)answered.Decoded!);
            Show(page);
        }
        else UrlHelper.OpenUrlWithNewTab(answered.FinalUrl);
        Loaded?.Invoke(answered.FinalUrl);
    }

    private void Show(IReadOnlyList<PageBlock> content)
    {
        var rows = scroll.Content.Object;
        foreach (var old in rows.Children.ToArray()) old.Destroy();
        foreach (var block in content) blocks[(int)block.Kind].Create<WebPageBlock>(rows, row => row.Setup(this, block));
        scroll.Velocity = Vector2.Zero;
        scroll.Content.Position = scroll.Content.Position with { Y = 0 };
    }

    private void ApplyMargins()
    {
        var size = Game.Screen.View.Size;
        var (left, top, right, bottom) = margins;
        var units = 1 / Game.Screen.PixelsPerUnit;
        Transform.Size = new Vector2(size.X - left - right, size.Y - top - bottom) * units;
        Transform.WorldPosition = Object.GetAbove<Canvas>()!.Transform.ToWorld(new(new Vector2(left - right, bottom - top) / 2 * units, 0));
    }
}
