namespace Tivane;

/// <summary>What kind of thing has failed; crash reports carry the names.</summary>
public enum ErrorId
{
    ClientError = 0,
    ServerError = 1,
    MivraError = 2,
}
