/*
 * Tests ReachedCode, which collects the members that a call can reach and derives a fingerprint
 * from them, and checks that pictures reach no drawing code they don't need. The small members at
 * the end are targets for it: each leads to Marked in another way, and a test looks for that name
 * among the members found.
 */
using Tivane.Art.Catalogue;
using Tivane.ContentBuilder;

namespace Tivane.Tests.Content;

public sealed class ReachedCodeTests
{
    /// <summary>
    /// The call '() =&gt; start' only reads this field, so Marked can be found only through the
    /// field's initialiser.
    /// </summary>
    private static readonly int start = Marked(7);

    private enum Kind { First = 3 }

    private interface IShape
    {
        int Draw();
    }

    [Fact]
    public void All_code_that_a_call_can_reach_is_found()
    {
        IShape held = new Circle();
        // Each call hides Marked differently: as a method group, in an iterator, behind an
        // interface, a field, a type parameter, an async method or an overridden ToString.
        Func<int>[] calls =
        [
            () => Marked(1), () => new[] { 1 }.Select(Marked).First(), () => Steps().First(), () => held.Draw() + new Circle().Draw(), () => start,
            () => Made<Circle>().Draw(),
            () => new List<IShape> { new Circle() }[0].Draw(), () => Late().Result, () => default(Square).ToString().Length,
        ];
        Assert.All(calls, call => Assert.Contains(ReachedCode.From(call), static member => member.Name == nameof(Marked)));
        // Testing for a type does not run its methods, so Circle.Draw must not count as reached.
        Assert.DoesNotContain(ReachedCode.From(() => held is Circle ? 1 : 2), static member => member.Name == nameof(Marked));
    }

    [Fact]
    public void The_fingerprint_of_a_call_depends_on_all_code_it_reaches()
    {
        Assert.Equal(ReachedCode.FingerprintOf(One), ReachedCode.FingerprintOf(One));
        Delegate[] calls =
            [One, Two, () => One() + 1, () => Two() + 1, () => 1.5, () => 1.25, () => "a__1", () => "a__2", () => typeof(Kind), () => (1, 2), () => (2, 1)];
        // All eleven fingerprints must differ, even where calls differ only in a constant, the
        // method called or the order of values.
        Assert.Equal(calls.Length, calls.Select(ReachedCode.FingerprintOf).Distinct().Count());
    }

    [Fact]
    public void Pictures_do_not_depend_on_drawing_code_that_they_do_not_use()
    {
        Assert.DoesNotContain(Namespaces(Rooms.All.Single(static room => room().First().Path.Contains("/Icon/"))),
            static name => name.StartsWith("Tivane.Art.Idols"));
        Assert.DoesNotContain("Tivane.Art.Interface.Icons", Namespaces(MoviePictures.OfCards));

        // A member that is itself a type counts with its own namespace, others with that of their
        // declaring type.
        static IEnumerable<string> Namespaces(Delegate call) =>
            ReachedCode.From(call).Select(static member => (member as Type ?? member.DeclaringType)?.Namespace ?? "").Distinct();
    }

    /// <summary>
    /// <see cref="ReachedCode"/> recognises the tables that a picture reads by their names in its code, so it misses a name that is put together at
    /// run time.
    /// </summary>
    [Fact]
    public void The_code_of_pictures_contains_the_full_name_of_every_table_they_read()
    {
        var art = Path.Combine(AppContext.BaseDirectory, "../../../../src/ContentBuilder/Art");
        var code = string.Concat(Directory.GetFiles(art, "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        // The quotes demand the whole name as one literal; a longer name that contains it does not
        // count.
        Assert.All(typeof(Picture).Assembly.GetManifestResourceNames(), name => Assert.Contains($"\"{name}\"", code));
    }

    private static int Marked(int value) => value;

    private static int One() => 1;

    private static int Two() => 2;

    private static T Made<T>() where T : new() => new();

    private static IEnumerable<int> Steps()
    {
        yield return Marked(2);
    }

    private static async Task<int> Late()
    {
        await Task.Yield();
        return Marked(3);
    }

    private sealed class Circle : IShape
    {
        public int Draw() => Marked(4);
    }

    private struct Square
    {
        public override string ToString() => $"{Marked(5)}";
    }
}
