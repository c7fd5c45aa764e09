namespace Tivane.Engine;

/// <summary>Runs once a frame while the component is active, after its start.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Runs once a frame after steps, animators and tweens, before layout and drawing.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>Runs once for every fiftieth of a second of game time.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}

/// <summary>Components with a lower order update first; those of one order do so in the order in which they became active.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    public int Order => order;
}

/// <summary>Adding the component adds the named one first where it is missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiresAttribute(Type component) : Attribute
{
    public Type Component => component;
}

/// <summary>A field or property that scene files set, under its own name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FromSceneAttribute : Attribute;
