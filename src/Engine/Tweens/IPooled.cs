namespace Tivane.Engine;

internal interface IPooled
{
    /// <summary>Forgets everything, so that nothing is held back and the next use begins afresh.</summary>
    void Reset();

    /// <summary>0 once it has ended and can be taken back.</summary>
    int Id { get; }
}
