namespace QIR.CORVANTE;

/// <summary>Keeps reports until they can be sent.</summary>
public interface ILogReport
{
    void SendLogReport();
}
