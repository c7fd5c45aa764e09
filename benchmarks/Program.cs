/*
 * Registers the samples, then prints the benchmark tables that the arguments choose: the whole
 * array in order without arguments, one table by its name, or one of two special runs. The exit
 * code is 0 after a run and 1 for arguments that match no case. Tables that need a window are
 * wrapped by Drawn, the others are called directly.
 */
using Tivane.Benchmarks;

Tivane.Samples.Register();

(string Name, Action Print)[] tables =
[
    // The first table, because it measures the memory of the whole process.
    ("live", Drawn(LiveTimes.Print)),
    ("records", RecordTimes.Print),
    ("codes", CodeTimes.Print),
    ("sounds", SoundTimes.Print),
    ("pictures", Drawn(static (window, profile) => PictureTimes.Print(window, profile))),
    ("lists", Drawn(ListTimes.Print)),
    ("changes", Drawn(ViewChangeTimes.Print)),
    ("way", Drawn(WayTimes.Print)),
    ("loads", Drawn(LoadTimes.Print)),
    ("home", Drawn(HomeTimes.Print)),
    ("cards", Drawn(CardTimes.Print)),
    ("draws", Drawn(DrawTimes.Print)),
    ("training", Drawn(TrainingTimes.Print)),
    ("presents", Drawn(PresentTimes.Print)),
    ("shop", Drawn(ShopTimes.Print)),
    ("screens", Drawn(ScreenTimes.Print)),
    ("story", Drawn(StoryTimes.Print)),
    ("stories", Drawn(StoryMenuTimes.Print)),
];

switch (args)
{
    case []:
        foreach (var (_, print) in tables) print();
        return 0;
    // The last row of "sounds", measured for longer.
    case ["clock"]:
        SoundTimes.PrintClock(180);
        return 0;
    // Both pictures of each scene are saved in the folder, to be compared.
    case ["pictures", var folder]:
        Drawn((window, profile) => PictureTimes.Print(window, profile, folder))();
        return 0;
    // For an unknown name Find returns a default tuple whose Print is null, so the pattern fails
    // and the default case lists the names.
    case [var name] when Array.Find(tables, table => table.Name == name) is { Print: { } print }:
        print();
        return 0;
    default:
        Console.Error.WriteLine($"Tables: {string.Join(", ", tables.Select(static table => table.Name))}, clock or pictures FOLDER.");
        return 1;
}

// Each call gets a window and an empty profile folder of its own. The window is disposed before
// the folder is deleted.
static Action Drawn(Action<GameWindow, string> print) => () =>
{
    var profile = Directory.CreateTempSubdirectory("tivane-benchmark-");
    using (var window = new GameWindow("Benchmark", 1280, 720, isUnseen: true)) print(window, profile.FullName);
    profile.Delete(recursive: true);
};
