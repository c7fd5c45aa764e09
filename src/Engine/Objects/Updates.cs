namespace Tivane.Engine;

/// <summary>Implemented by components that are updated once a frame while they are active, after their OnStart.</summary>
public interface IUpdate
{
    void Update();
}

/// <summary>Implemented by components that are updated once a frame after steps, animators and tweens, and before layout and drawing.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}

/// <summary>Implemented by components that are updated fifty times for each second of game time.</summary>
public interface IFixedUpdate
{
    void FixedUpdate();
}

/// <summary>
/// Sets the order in which components are updated: lower numbers first. With equal numbers, the component that became active first is updated first.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    public int Order => order;
}

/// <summary>
/// Names another component that the marked class of components needs. Adding a component also adds the named one if the object does not have it yet.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiresAttribute(Type component) : Attribute
{
    public Type Component => component;
}

/// <summary>Marks a field or property that scene files can set by its name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FromSceneAttribute : Attribute;
