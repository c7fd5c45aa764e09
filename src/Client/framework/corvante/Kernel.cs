using System.Collections;

namespace QIR.CORVANTE;

/// <summary>The application's own start-up, beside the <see cref="Bootstrap"/> that runs it.</summary>
[Requires(typeof(Bootstrap))]
public abstract class Kernel : Component
{
    public abstract IEnumerator OnSetup();
}
