namespace Tivane;

public enum CardEnhanceType
{
    None = 0,
    Enhance = 1,
}
