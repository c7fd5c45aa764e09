using System.Reflection;

namespace Tivane.Engine;

/// <summary>The methods that a scene file binds to an event.</summary>
internal sealed class EventValue(IReadOnlyList<EventValue.Call> calls) : NodeValue
{
    /// <summary>Not used: <see cref="Apply"/> adds the methods to the event that the component already has.</summary>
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

    /// <param name="target">The object or component whose method is called.</param>
    /// <param name="method">Has no parameter or one.</param>
    /// <param name="argument">Argument written in the file. Null: the method gets the argument of the event.</param>
    internal sealed class Call(NodeValue target, MethodInfo method, NodeValue? argument)
    {
        private readonly MethodInvoker invoker = MethodInvoker.Create(method);
        private readonly MethodArgument kind =
            argument is not null ? MethodArgument.Fixed : method.GetParameters().Length > 0 ? MethodArgument.FromEvent : MethodArgument.None;

        public BoundMethod Make(BuiltTree tree) => new(target.Make(tree)!, invoker, kind, argument?.Make(tree));

        public void Preload() => argument?.Preload();
    }
}
