namespace Tivane.ContentBuilder;

/// <summary>One unit of work in a build: files that are made together from the same sources.</summary>
public sealed record Job
{
    /// <summary>
    /// Creates a job whose fingerprint often changes although its files stay the same, as after most changes of code. Its plan then finds out what
    /// exactly the files depend on, before the slow work of making them.
    /// </summary>
    /// <param name="name">Unique name, by which the next build finds the job again. Error messages contain it.</param>
    /// <param name="fingerprint">
    /// Hash that changes whenever the files may have changed; see <see cref="ContentBuilder.Fingerprint"/>. It has to be computed fast, and may also
    /// change when the files stay the same. The code of the plan is added automatically, but not that of delegates that the plan calls, such as
    /// drawing methods: their <see cref="ReachedCode"/> has to be included here.
    /// </param>
    /// <param name="plan">Prepares the work. It is called on any thread, and may take a moment.</param>
    public Job(string name, string fingerprint, Func<Plan> plan) : this(name, fingerprint, plan, plan) { }

    /// <summary>Creates a job whose files are made again whenever its fingerprint has changed.</summary>
    /// <param name="make">Makes the files. It is called on any thread.</param>
    public Job(string name, string fingerprint, Func<IEnumerable<(string Path, byte[] Bytes)>> make)
        : this(name, fingerprint, () => new Plan(fingerprint, make), make) { }

    private Job(string name, string fingerprint, Func<Plan> plan, Delegate code) =>
        (Name, Fingerprint, Plan) = (name, $"{ReachedCode.FingerprintOf(code)} {fingerprint}", plan);

    public string Name { get; }

    public string Fingerprint { get; }

    public Func<Plan> Plan { get; }

    /// <summary>Whether the job needs so much memory that only <see cref="Builder.LargeAtOnce"/> of its kind run at the same time.</summary>
    public bool IsLarge { get; init; }

    /// <summary>Makes the files and returns them without writing them to disk.</summary>
    public IReadOnlyList<(string Path, byte[] Bytes)> Make()
    {
        using var plan = Plan();
        return [.. plan.Make()];
    }
}
