using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Keeps the menu that all screens after the title share: a bar above and one below. It is built once, after the login.</summary>
public sealed class GlobalMenuService : SingletonComponent<GlobalMenuService>
{
    private const string HeaderPath = "Tivane/Common/Prefab/Header.prefab", FooterPath = "Tivane/Common/Prefab/Footer.prefab";

    [FromScene] private SceneObject root = null!;
    [FromScene] private GlobalMenuOrder order = null!;
    private bool isLoad;

    /// <summary>Both are none while the menu is not built.</summary>
    public GlobalMenuHeader? Header { get; private set; }

    public GlobalMenuFooter? Footer { get; private set; }

    /// <summary>Builds the menu, hidden. While it is there, or is being built, nothing happens.</summary>
    public IEnumerator LoadGlobalMenu()
    {
        if (isLoad) yield break;
        isLoad = true;
        yield return APIHelper.SideBySide(LoadHeader(), LoadFooter());
    }

    /// <summary>The next <see cref="LoadGlobalMenu"/> builds it anew.</summary>
    public void DestroyGlobalMenu()
    {
        Header?.Object.Destroy();
        Footer?.Object.Destroy();
        (Header, Footer, isLoad) = (null, null, false);
    }

    private IEnumerator LoadHeader()
    {
        yield return Create<GlobalMenuHeader>(HeaderPath, created => Header = created);
        yield return Header!.Setup(order);
    }

    private IEnumerator LoadFooter()
    {
        yield return Create<GlobalMenuFooter>(FooterPath, created => Footer = created);
        yield return Footer!.Setup(order);
    }

    private IEnumerator Create<T>(string path, Action<T> onCreated) where T : Component =>
        AssetBundleService.Instance.LoadAssetAsync<Template>(path,
            template => onCreated((template
                ?? throw new InvalidOperationException($"There is no menu '{path}', and without it no way to any screen.")).Create<T>(root)));
}
