/*
 * Serves scene files from the running game by forwarding each lookup to Game.Assets; IsInAtlas and
 * IsPartOfOthers keep the interface's default, false.
 */
using System.Xml.Linq;

namespace Tivane.Engine;

internal sealed class GameContent : ISceneContent
{
    public static readonly GameContent Instance = new();

    public IEnumerable<string> Paths => Game.Assets.Paths;

    public bool Has(string path) => Game.Assets.Has(path);

    public XElement? FindTemplate(string path) => Game.Assets.Find<Template>(path)?.Root;

    /// <summary>
    /// Passes the file's bytes to SceneText.Read on every call; null when TryRead fails.
    /// </summary>
    public XElement? FindAnimation(string path) => Game.Assets.TryRead(path, out var bytes) ? SceneText.Read(path, bytes) : null;

    public AnimatorController? FindController(string path) => Game.Assets.Find<AnimatorController>(path);
}
