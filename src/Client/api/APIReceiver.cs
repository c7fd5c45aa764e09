namespace Tivane;

/// <summary>Gets every record of one class that the server sends, but not those of its subclasses.</summary>
public interface IAPIReceiver
{
    Type APIType { get; }

    Action<BaseStruct> Action { get; }
}

public sealed class APIReceiver<T> : IAPIReceiver where T : BaseStruct
{
    public Action<T>? OnReceive { get; set; }

    public Type APIType => typeof(T);

    public Action<BaseStruct> Action => record => OnReceive?.Invoke((T)record);
}
