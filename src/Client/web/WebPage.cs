using System.Numerics;
using System.Text;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows simple web pages in the look of the game: see <see cref="PageReader"/> for what they may contain. Links within the information site
/// are followed here, all others open in the player's browser.
/// </summary>
public sealed class WebPage : Component, ILateUpdate
{
    /// <summary>Everything that is shown.</summary>
    [FromScene] private SceneObject window = null!;

    [FromScene] private ScrollView scroll = null!;

    /// <summary>One for each <see cref="PageBlockKind"/>, in their order.</summary>
    [FromScene] private Template[] blocks = [];

    private (int Left, int Top, int Right, int Bottom) margins;
    private WebRequest? request;
    private string address = "";

    /// <summary>A page is there. Hands over the address that it really came from.</summary>
    public event Action<string>? Loaded;

    /// <summary>A page could not be loaded. Hands over why.</summary>
    public event Action<string>? Failed;

    public bool IsVisible { get => window.Active; set => window.Active = value; }

    /// <summary>Leaves so many pixels of the screen free at its sides.</summary>
    public void SetMargins(int left, int top, int right, int bottom) => margins = (left, top, right, bottom);

    public void Load(string url)
    {
        request?.Dispose();
        address = url;
        request = new(HttpMethod.Get, url) { Timeout = Patience.WebPage, Decode = static bytes => PageReader.Read(Encoding.UTF8.GetString(bytes)) };
        request.Send();
    }

    /// <param name="link">As the page writes it, which may be seen from the page's own address.</param>
    public void Follow(string link)
    {
        if (!Uri.TryCreate(new Uri(address), link, out var target)) return;
        if (InformationPage.IsInside(target.AbsoluteUri)) Load(target.AbsoluteUri);
        else UrlHelper.OpenUrlWithNewTab(target.AbsoluteUri);
    }

    /// <summary>What follows the site's own address in that of a picture.</summary>
    public string PathOf(string source) => Uri.TryCreate(new Uri(address), source, out var target) ? InformationPage.PathOf(target.AbsoluteUri) : "";

    public void LateUpdate()
    {
        Place();
        if (request is not { IsDone: true } answered) return;
        request = null;
        using (answered) Take(answered);
    }

    protected override void OnDestroy() => request?.Dispose();

    private void Take(WebRequest answered)
    {
        if (answered.IsError || answered.ResponseCode != 200)
        {
            Game.Log.Warning($"The page {address} is not there: {(answered.IsError ? answered.Error : answered.ResponseCode)}");
            Failed?.Invoke(answered.Error);
            return;
        }
        address = answered.FinalUrl;
        Show((IReadOnlyList<PageBlock>)answered.Decoded!);
        Loaded?.Invoke(address);
    }

    private void Show(IReadOnlyList<PageBlock> page)
    {
        var rows = scroll.Content.Object;
        foreach (var old in rows.Children.ToArray()) old.Destroy();
        foreach (var block in page) blocks[(int)block.Kind].Create<WebPageBlock>(rows, row => row.Setup(this, block));
        scroll.Velocity = Vector2.Zero;
        scroll.Content.Position = scroll.Content.Position with { Y = 0 };
    }

    private void Place()
    {
        var size = Game.Screen.View.Size;
        var (left, top, right, bottom) = margins;
        var units = 1 / Game.Screen.PixelsPerUnit;
        Transform.Size = new Vector2(size.X - left - right, size.Y - top - bottom) * units;
        Transform.WorldPosition = Object.GetAbove<Canvas>()!.Transform.ToWorld(new(new Vector2(left - right, bottom - top) / 2 * units, 0));
    }
}
