namespace Tivane;

/// <summary>
/// The part that has failed: the client, the server, or the loading of sound and movie packs (Mivra). Crash reports contain these names.
/// </summary>
public enum ErrorId
{
    ClientError = 0,
    ServerError = 1,
    MivraError = 2,
}
