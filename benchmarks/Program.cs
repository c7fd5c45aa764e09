using Tivane.Benchmarks;

Tivane.Samples.Register();

// The first argument selects a single table. Without arguments, all tables are printed.
switch (args)
{
    case ["clock"]:
        SoundTimes.PrintClock(180);
        break;
    case ["cards"]:
        Draw(CardTimes.Print);
        break;
    case ["codes"]:
        CodeTimes.Print();
        break;
    case ["draws"]:
        Draw(DrawTimes.Print);
        break;
    case ["home"]:
        Draw(HomeTimes.Print);
        break;
    case ["live"]:
        Draw(LiveTimes.Print);
        break;
    case ["loads"]:
        Draw(LoadTimes.Print);
        break;
    case ["presents"]:
        Draw(PresentTimes.Print);
        break;
    case ["screens"]:
        Draw(ScreenTimes.Print);
        break;
    case ["shop"]:
        Draw(ShopTimes.Print);
        break;
    case ["story"]:
        Draw(StoryTimes.Print);
        break;
    case ["stories"]:
        Draw(StoryMenuTimes.Print);
        break;
    case ["training"]:
        Draw(TrainingTimes.Print);
        break;
    case ["way"]:
        Draw(WayTimes.Print);
        break;
    // If a folder is given too, both pictures of each scene are saved there, to be compared.
    case ["pictures", .. var folder]:
        Draw((window, profile) => PictureTimes.Print(window, profile, folder.FirstOrDefault()));
        break;
    case []:
        RecordTimes.Print();
        CodeTimes.Print();
        SoundTimes.Print();
        Draw(static (window, profile) =>
        {
            PictureTimes.Print(window, profile);
            ListTimes.Print(window, profile);
            ViewChangeTimes.Print(window, profile);
            WayTimes.Print(window, profile);
            LoadTimes.Print(window, profile);
            HomeTimes.Print(window, profile);
            CardTimes.Print(window, profile);
            DrawTimes.Print(window, profile);
            TrainingTimes.Print(window, profile);
            PresentTimes.Print(window, profile);
            ShopTimes.Print(window, profile);
            ScreenTimes.Print(window, profile);
            StoryTimes.Print(window, profile);
            StoryMenuTimes.Print(window, profile);
            LiveTimes.Print(window, profile);
        });
        break;
    default:
        Console.Error.WriteLine("Tables: clock, cards, codes, draws, home, live, loads, presents, screens, shop, story, stories, training, way or pictures [FOLDER].");
        return 1;
}
return 0;

static void Draw(Action<GameWindow, string> print)
{
    var profile = Directory.CreateTempSubdirectory("tivane-benchmark-");
    using (var window = new GameWindow("Benchmark", 1280, 720, isUnseen: true)) print(window, profile.FullName);
    profile.Delete(recursive: true);
}
