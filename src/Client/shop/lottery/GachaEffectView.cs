namespace Tivane;

/// <summary>Draws cards, and reveals one after the other.</summary>
public sealed class GachaEffectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public string GachaId = "";
        public GachaPlayCountStruct? GachaPlayCountStruct;
        public GachaUseType UseType;
    }
}
