namespace Tivane;

/// <summary>An object that is attached to a small figure during a motion. If the id is empty, nothing is attached.</summary>
public sealed class MotionAttachStruct : BaseStruct
{
    public string Id = "";
    public AttachPoint AttachPoint;

    public override string Key => $"{Id}_{AttachPoint}";
}

public sealed class MotionAttachList : BaseList<MotionAttachStruct>;
