using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Reflection.Emit;
using System.Text;
using System.Text.RegularExpressions;

namespace Tivane.ContentBuilder;

/// <summary>
/// Finds all code that a method can run, directly or through other methods, by reading the compiled assemblies. A hash of that code tells the builder
/// what to make again after a change, without a hand-written list of which content depends on which code.
/// </summary>
internal static partial class ReachedCode
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static readonly Dictionary<short, OpCode> codes =
        typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);
    private static readonly ConcurrentDictionary<MemberInfo, Part> parts = [];
    private static readonly ConcurrentDictionary<MethodInfo, string> fingerprints = [];

    /// <summary>What was read about one method, or about one type of which objects may exist.</summary>
    /// <param name="Hash">Hash of the method's or type's own code, without the code that it refers to.</param>
    /// <param name="Next">The methods and types that it refers to, in the order in which they appear in its code.</param>
    private sealed record Part(string Hash, IReadOnlyList<MemberInfo> Next);

    /// <summary>Returns a hash of all code that the call can reach. Delegates that are passed to the call as arguments aren't included.</summary>
    public static string FingerprintOf(Delegate call) => fingerprints.GetOrAdd(call.Method, static method =>
    {
        var text = new StringBuilder();
        // Maps each method or type to its position in the search. The hash uses these positions instead of names, because the compiler renumbers its
        // generated names (those of lambdas, for example) when code nearby changes.
        var places = new Dictionary<MemberInfo, int>();
        foreach (var (part, _) in Walk(method, places))
        {
            text.Append(part.Hash);
            foreach (var next in part.Next) text.Append(' ').Append(places[next]);
            text.Append('\n');
        }
        return Fingerprint.Of(Encoding.UTF8.GetBytes(text.ToString()));
    });

    /// <summary>Returns all methods and types that the call can reach.</summary>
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

    /// <summary>
    /// Reads a type of which the code may have an object. Then all its virtual methods count as reachable, because they can be called through a base
    /// class or an interface.
    /// </summary>
    private static Part Read(Type type)
    {
        var next = new References(type.Module);
        foreach (var method in type.GetMethods(Own))
            if (method.IsVirtual) next.Add(method);
        // Generic code can call the constructor without parameters as new T(), which doesn't name the type.
        next.Add(type.GetConstructor(Own & ~BindingFlags.Static, []));
        foreach (var other in type.GetInterfaces().Append(type.BaseType)) next.Add(other);
        // The variables that a lambda has captured are fields of a generated class. Their objects were created elsewhere, so their types have to be
        // added here.
        if (type.Name.StartsWith("<>c", StringComparison.Ordinal))
            foreach (var field in type.GetFields(Own)) next.Add(field.FieldType);
        var fields = type.GetFields(Own)
            .Select(static field =>
                $"{Name(field)}{(field.IsLiteral ? $" = {Convert.ToString(field.GetRawConstantValue(), CultureInfo.InvariantCulture)}" : "")}");
        return next.End($"{Name(type)} {type.Attributes} {string.Join(", ", fields)}");
    }

    private static Part Read(MethodBase method)
    {
        var next = new References(method.Module);
        next.AddStaticConstructor(method.DeclaringType);
        if (!method.IsStatic) next.Add(method.DeclaringType);
        var text = new StringBuilder($"{Name(method.DeclaringType)} {Name(method)} ");
        if (method.GetMethodBody() is not { } body) return next.End(text.ToString());
        text.AppendJoin(' ', body.LocalVariables.Select(Name)).AppendJoin(' ', body.ExceptionHandlingClauses.Select(Name)).AppendLine();
        var (bytes, module) = (body.GetILAsByteArray()!, method.Module);
        var (ofType, ofMethod) = (method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
        for (var at = 0; at < bytes.Length;)
        {
            // Instructions that begin with 0xFE have a code of two bytes.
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
            // Strings and members appear in compiled code as numbers (tokens), which change when anything else in the assembly changes. So the string
            // or name itself is added to the hash.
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
                // Checking or casting to a type creates no object of it, so these instructions don't make the type's methods reachable.
                if (code != OpCodes.Isinst && code != OpCodes.Castclass) next.Add(member);
                if (code == OpCodes.Newobj) next.Add(member.DeclaringType);
            }
            else text.Append(Convert.ToHexString(bytes, at, length));
            text.AppendLine();
            at += length;
        }
        return next.End(text.ToString());
    }

    /// <summary>
    /// Returns the name without the method numbers that the compiler generates, because they change with the code nearby. For example,
    /// "&lt;Draw&gt;b__12_0" is the first lambda (0) in method number 12, and only the 12 is removed.
    /// </summary>
    private static string? Name(object? thing) =>
        thing?.ToString() is { } name && name.Contains("__", StringComparison.Ordinal) ? Ordinals().Replace(name, "") : thing?.ToString();

    [GeneratedRegex(@"(?<=__(DisplayClass|AnonymousType)?|__\w+\|)\d+")]
    private static partial Regex Ordinals();

    /// <summary>
    /// Collects the methods and types that one method or type refers to. Code outside the project isn't read; the version of the package that
    /// contains it is added to the hash instead.
    /// </summary>
    private sealed class References(Module module)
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
            AddStaticConstructor(member.DeclaringType);
            if (member is MethodBase method) AddGenericForm(method);
        }

        /// <summary>If the string is the name of an embedded file, adds the file's hash: the code probably reads that file.</summary>
        public void AddResource(string name)
        {
            if (resources.GetOrAdd(module.Assembly, ReadResources).TryGetValue(name, out var content)) outside.Add($"{name} {content}");
        }

        /// <summary>Adds the type's static constructor, which runs before any other code of the type.</summary>
        public void AddStaticConstructor(Type? type)
        {
            if (type?.TypeInitializer is { } start) AddGenericForm(start);
        }

        /// <summary>Adds a method in its generic form, so that it is read only once for all type arguments.</summary>
        private void AddGenericForm(MethodBase method) => next.Add(method.Module.ResolveMethod(method.MetadataToken)!);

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

        /// <summary>
        /// Returns whether the member belongs to the project. If it belongs to a package, also adds the package's version to the hash. So this method
        /// has to be called for each member that the code uses.
        /// </summary>
        private bool IsOwn(MemberInfo member)
        {
            var assembly = member.Module.Assembly;
            if (assembly.GetName().Name!.StartsWith(nameof(Tivane), StringComparison.Ordinal)) return true;
            // Reflection can call any code, so the hash then includes the id of the whole assembly that uses it.
            if (UsesReflection(member)) outside.Add($"{module.ModuleVersionId}");
            // Assemblies in the program's own folder are packages, and in a published program also .NET itself.
            else if (assembly.Location.StartsWith(AppContext.BaseDirectory, StringComparison.Ordinal)) outside.Add($"{member.Module.ModuleVersionId}");
            return false;
        }

        private static bool UsesReflection(MemberInfo member) => member.DeclaringType is { } type
            && !member.Name.StartsWith("get_", StringComparison.Ordinal) && member.Name != nameof(Assembly.GetManifestResourceStream) &&
            (type == typeof(Activator)
                || type == typeof(Type) && member.Name.StartsWith("Get", StringComparison.Ordinal) && member.Name != nameof(Type.GetTypeFromHandle) ||
                type.Namespace is "System.Reflection" or "System.Text.Json");

        private static readonly ConcurrentDictionary<Assembly, Dictionary<string, string>> resources = [];

        /// <summary>Returns the hash of each file embedded in the assembly, by the file's name.</summary>
        private static Dictionary<string, string> ReadResources(Assembly assembly) =>
            assembly.GetManifestResourceNames().ToDictionary(static name => name, name =>
            {
                using var stream = assembly.GetManifestResourceStream(name)!;
                return Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(stream));
            });
    }
}
