using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Reflection.Emit;
using System.Text;
using System.Text.RegularExpressions;

namespace Tivane.ContentBuilder;

/// <summary>
/// Everything that a piece of code can run into, read from the compiled program: what it calls, what that calls in turn, and so on. So nobody
/// has to say which content depends on which code, and nobody can forget it.
/// </summary>
internal static partial class ReachedCode
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static readonly Dictionary<short, OpCode> codes =
        typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);
    private static readonly ConcurrentDictionary<MemberInfo, Part> parts = [];
    private static readonly ConcurrentDictionary<MethodInfo, string> fingerprints = [];

    /// <summary>A method, or a type of which there may be an object.</summary>
    /// <param name="Says">Differs when it does, but for where it leads.</param>
    /// <param name="Next">What can follow from it, in the order in which it says so.</param>
    private sealed record Part(string Says, IReadOnlyList<MemberInfo> Next);

    /// <summary>Differs when any code does that the call can reach. Calls that come in with its arguments count by themselves.</summary>
    public static string FingerprintOf(Delegate call) => fingerprints.GetOrAdd(call.Method, static method =>
    {
        var text = new StringBuilder();
        // Each is known by its place in this order: names would do, but those that the compiler invents change with their neighbours.
        var places = new Dictionary<MemberInfo, int>();
        foreach (var (part, _) in Walk(method, places))
        {
            text.Append(part.Says);
            foreach (var next in part.Next) text.Append(' ').Append(places[next]);
            text.Append('\n');
        }
        return Fingerprint.Of(Encoding.UTF8.GetBytes(text.ToString()));
    });

    /// <summary>All that a call can reach.</summary>
    public static IEnumerable<MemberInfo> From(Delegate call) => Walk(call.Method, []).Select(static reached => reached.Member);

    private static IEnumerable<(Part Part, MemberInfo Member)> Walk(MemberInfo first, Dictionary<MemberInfo, int> places)
    {
        var open = new Queue<MemberInfo>([first]);
        places[first] = 0;
        while (open.TryDequeue(out var member))
        {
            var part = parts.GetOrAdd(member, static member => member is Type type ? Read(type) : Read((MethodBase)member));
            foreach (var next in part.Next)
                if (places.TryAdd(next, places.Count)) open.Enqueue(next);
            yield return (part, member);
        }
    }

    /// <summary>Whoever has an object may call what it overrides, and may look at its fields.</summary>
    private static Part Read(Type type)
    {
        var next = new Steps(type.Module);
        foreach (var method in type.GetMethods(Own))
            if (method.IsVirtual) next.Add(method);
        next.Add(type.GetConstructor(Own & ~BindingFlags.Static, []));
        foreach (var other in type.GetInterfaces().Append(type.BaseType)) next.Add(other);
        // What a lambda has taken along was made elsewhere.
        if (type.Name.StartsWith("<>c", StringComparison.Ordinal))
            foreach (var field in type.GetFields(Own)) next.Add(field.FieldType);
        var fields = type.GetFields(Own)
            .Select(static field =>
                $"{Name(field)}{(field.IsLiteral ? $" = {Convert.ToString(field.GetRawConstantValue(), CultureInfo.InvariantCulture)}" : "")}");
        return next.End($"{Name(type)} {type.Attributes} {string.Join(", ", fields)}");
    }

    private static Part Read(MethodBase method)
    {
        var next = new Steps(method.Module);
        next.AddStart(method.DeclaringType);
        if (!method.IsStatic) next.Add(method.DeclaringType);
        var text = new StringBuilder($"{Name(method.DeclaringType)} {Name(method)} ");
        if (method.GetMethodBody() is not { } body) return next.End(text.ToString());
        text.AppendJoin(' ', body.LocalVariables.Select(Name)).AppendJoin(' ', body.ExceptionHandlingClauses.Select(Name)).AppendLine();
        var (bytes, module) = (body.GetILAsByteArray()!, method.Module);
        var (ofType, ofMethod) = (method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
        for (var at = 0; at < bytes.Length;)
        {
            var code = codes[bytes[at] == 0xFE ? (short)(0xFE00 | bytes[at + 1]) : bytes[at]];
            at += code.Size;
            text.Append(code.Name).Append(' ');
            var length = code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(bytes, at),
                _ => 4,
            };
            // Tokens are numbers that change with whatever else is compiled.
            if (code.OperandType is OperandType.InlineString)
            {
                var words = module.ResolveString(BitConverter.ToInt32(bytes, at));
                text.Append(words);
                next.AddResource(words);
            }
            else if (code.OperandType is OperandType.InlineSig) text.Append(Convert.ToHexString(module.ResolveSignature(BitConverter.ToInt32(bytes, at))));
            else if (code.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                var member = module.ResolveMember(BitConverter.ToInt32(bytes, at), ofType, ofMethod)!;
                text.Append(Name(member.DeclaringType)).Append(' ').Append(Name(member));
                // To ask whether something is of a type makes nothing of that type.
                if (code != OpCodes.Isinst && code != OpCodes.Castclass) next.Add(member);
                if (code == OpCodes.Newobj) next.Add(member.DeclaringType);
            }
            else text.Append(Convert.ToHexString(bytes, at, length));
            text.AppendLine();
            at += length;
        }
        return next.End(text.ToString());
    }

    /// <summary>Without the numbers that the compiler puts in: "&lt;Draw&gt;b__12_0" is the first lambda of the twelfth method.</summary>
    private static string? Name(object? thing) =>
        thing?.ToString() is { } name && name.Contains("__", StringComparison.Ordinal) ? Ordinals().Replace(name, "") : thing?.ToString();

    [GeneratedRegex(@"(?<=__(DisplayClass|AnonymousType)?|__\w+\|)\d+")]
    private static partial Regex Ordinals();

    /// <summary>Collects where a part leads. What lies outside the project is not read: of packages the version counts.</summary>
    private sealed class Steps(Module module)
    {
        private readonly List<MemberInfo> next = [];
        private readonly SortedSet<string> outside = new(StringComparer.Ordinal);

        public Part End(string text) => new(Fingerprint.Of(Encoding.UTF8.GetBytes($"{text} {string.Join(' ', outside)}")), next);

        public void Add(MemberInfo? member)
        {
            if (member is null) return;
            if (member is Type type)
            {
                AddType(type);
                return;
            }
            AddArguments(member.DeclaringType);
            if (member is MethodInfo { IsGenericMethod: true } generic)
                foreach (var argument in generic.GetGenericArguments()) AddType(argument);
            if (!IsOwn(member)) return;
            AddStart(member.DeclaringType);
            if (member is MethodBase method) AddPlain(method);
        }

        /// <summary>Whoever names a file that the program carries along may read it.</summary>
        public void AddResource(string name)
        {
            if (resources.GetOrAdd(module.Assembly, ReadResources).TryGetValue(name, out var content)) outside.Add($"{name} {content}");
        }

        /// <summary>What runs by itself before anything else of a type.</summary>
        public void AddStart(Type? type)
        {
            if (type?.TypeInitializer is { } start) AddPlain(start);
        }

        /// <summary>As it is written, not as it is for certain types.</summary>
        private void AddPlain(MethodBase method) => next.Add(method.Module.ResolveMethod(method.MetadataToken)!);

        private void AddType(Type type)
        {
            if (type.HasElementType) AddType(type.GetElementType()!);
            else if (!type.IsGenericParameter)
            {
                AddArguments(type);
                if (IsOwn(type)) next.Add(type.IsGenericType ? type.GetGenericTypeDefinition() : type);
            }
        }

        private void AddArguments(Type? type)
        {
            foreach (var argument in type?.GetGenericArguments() ?? []) AddType(argument);
        }

        private bool IsOwn(MemberInfo member)
        {
            var assembly = member.Module.Assembly;
            if (assembly.GetName().Name!.StartsWith(nameof(Tivane), StringComparison.Ordinal)) return true;
            // Whoever looks for code by its name may run any.
            if (LooksForCode(member)) outside.Add($"{module.ModuleVersionId}");
            // Packages, and in a published folder .NET itself.
            else if (assembly.Location.StartsWith(AppContext.BaseDirectory, StringComparison.Ordinal)) outside.Add($"{member.Module.ModuleVersionId}");
            return false;
        }

        private static bool LooksForCode(MemberInfo member) => member.DeclaringType is { } type
            && !member.Name.StartsWith("get_", StringComparison.Ordinal) && member.Name != nameof(Assembly.GetManifestResourceStream) &&
            (type == typeof(Activator)
                || type == typeof(Type) && member.Name.StartsWith("Get", StringComparison.Ordinal) && member.Name != nameof(Type.GetTypeFromHandle) ||
                type.Namespace is "System.Reflection" or "System.Text.Json");

        private static readonly ConcurrentDictionary<Assembly, Dictionary<string, string>> resources = [];

        /// <summary>What is in each, by its name.</summary>
        private static Dictionary<string, string> ReadResources(Assembly assembly) =>
            assembly.GetManifestResourceNames().ToDictionary(static name => name, name =>
            {
                using var stream = assembly.GetManifestResourceStream(name)!;
                return Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(stream));
            });
    }
}
