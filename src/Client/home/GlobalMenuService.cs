using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Creates the global menu after the login. All screens after the title share this menu: a bar at the top and one at the bottom.</summary>
public sealed class GlobalMenuService : SingletonComponent<GlobalMenuService>
{
    private const string HeaderPath = "Tivane/Common/Prefab/Header.prefab", FooterPath = "Tivane/Common/Prefab/Footer.prefab";

    [FromScene] private SceneObject root = null!;
    [FromScene] private GlobalMenuOrder order = null!;
    private bool isLoad;

    /// <summary>Null until the menu has been created, like <see cref="Footer"/>.</summary>
    public GlobalMenuHeader? Header { get; private set; }

    public GlobalMenuFooter? Footer { get; private set; }

    /// <summary>Creates the menu, which is hidden at first. Does nothing if the menu exists or is being created.</summary>
    public IEnumerator LoadGlobalMenu()
    {
        if (isLoad) yield break;
        isLoad = true;
        yield return APIHelper.SideBySide(LoadHeader(), LoadFooter());
    }

    /// <summary>Destroys the menu. The next <see cref="LoadGlobalMenu"/> creates it again.</summary>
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
                ?? throw new InvalidOperationException($"The template '{path}' of the global menu is missing.")).Create<T>(root)));
}
