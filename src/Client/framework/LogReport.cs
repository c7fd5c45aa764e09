using QIR.CORVANTE;

namespace Tivane;

/// <summary>The game's crash reports.</summary>
public sealed class LogReport : LogReport<CrashReport>
{
    public override void SendLogReport() { }
}
