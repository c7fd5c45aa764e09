using System.Reflection;

namespace Tivane.Engine;

/// <summary>The methods that an event calls.</summary>
internal sealed class EventValue(IReadOnlyList<EventValue.Call> calls) : NodeValue
{
    public override object? Make(BuiltTree tree) => null;

    public override void Apply(SceneMember member, object target, BuiltTree tree)
    {
        if (member.Get(target) is not ISceneEvent sceneEvent) member.Set(target, sceneEvent = (ISceneEvent)Activator.CreateInstance(member.Type)!);
        foreach (var call in calls) sceneEvent.Bind(call.Make(tree).Call);
    }

    public override void Preload()
    {
        foreach (var call in calls) call.Preload();
    }

    /// <param name="target">The object or component that has the method.</param>
    /// <param name="method">It takes nothing, or one argument.</param>
    /// <param name="argument">What it always gets; without one it gets what the event hands over.</param>
    internal sealed class Call(NodeValue target, MethodInfo method, NodeValue? argument)
    {
        private readonly MethodInvoker invoker = MethodInvoker.Create(method);
        private readonly MethodArgument kind =
            argument is not null ? MethodArgument.Fixed : method.GetParameters().Length > 0 ? MethodArgument.FromEvent : MethodArgument.None;

        public BoundMethod Make(BuiltTree tree) => new(target.Make(tree)!, invoker, kind, argument?.Make(tree));

        public void Preload() => argument?.Preload();
    }
}
