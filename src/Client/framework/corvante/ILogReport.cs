namespace QIR.CORVANTE;

/// <summary>Stores crash reports until they can be sent to a server.</summary>
public interface ILogReport
{
    void SendLogReport();
}
