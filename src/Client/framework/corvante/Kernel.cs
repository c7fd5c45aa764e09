using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Base of the application's own start-up code. It is run by the <see cref="Bootstrap"/> component on the same object.</summary>
[Requires(typeof(Bootstrap))]
public abstract class Kernel : Component
{
    public abstract IEnumerator OnSetup();
}
