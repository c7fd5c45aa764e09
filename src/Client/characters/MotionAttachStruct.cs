namespace Tivane;

/// <summary>A thing that hangs on a small figure; without an id there is none.</summary>
public sealed class MotionAttachStruct : BaseStruct
{
    public string Id = "";
    public AttachPoint AttachPoint;

    public override string Key => $"{Id}_{AttachPoint}";
}

public sealed class MotionAttachList : BaseList<MotionAttachStruct>;
