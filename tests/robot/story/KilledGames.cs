using System.Diagnostics;

namespace Cloverfold.Tests;

using System.Linq;

/// <summary>
/// Kills the game's process in the middle of lessons, talks, side games and changes of scene while the robot plays on from a chapter's end.
/// Each next start must have all that the player owned at the last save.
/// </summary>
static class KilledGames
{
    public const string Argument = "--killed-game";

    const string EarnedFile = "earned.txt", Killed = "KILLED";

    const int MostDays = 6;

    /// <summary>The kills of a row follow each other on one profile. The rows run side by side.</summary>
    static readonly (string Profile, Moment[] Kills)[] games =
    [
        ("chapter-2", [Moment.Talk, Moment.Lesson, Moment.Lesson, Moment.Lesson, Moment.Room, Moment.Clock, Moment.Clock]),
        ("chapter-5", [Moment.Wheel, Moment.Attic, Moment.Talk, Moment.Wheel, Moment.Any]),
        ("chapter-7", [Moment.SceneChange, Moment.Attic, Moment.SceneChange, Moment.Any, Moment.SceneChange, Moment.Talk, Moment.Any]),
        (WholeStory.BeforeTheFair, [Moment.Talk, Moment.Lesson, Moment.Lesson, Moment.Any]),
    ];

    enum Moment { Never, Any, Lesson, Talk, Attic, Clock, Wheel, Room, SceneChange }

    /// <summary>Returns what went wrong, a line for each profile.</summary>
    public static List<string> Run(int seed)
    {
        var rows = Array.ConvertAll(games, game => Task.Run(() => KillAgainAndAgain(WholeStory.ProfileName(game.Profile, seed), game.Kills, seed)));
        return [.. rows.Select(static row => row.Result).OfType<string>()];
    }

    /// <summary>The process that is killed. Its arguments are the data folder, the seed and the moment.</summary>
    public static int Inside(string[] arguments)
    {
        var (earnedFile, moment) = (Path.Combine(arguments[0], EarnedFile), Enum.Parse<Moment>(arguments[2]));
        var saved = File.Exists(earnedFile) ? File.ReadAllLines(earnedFile) : [];
        var robot = Profiles.Play(arguments[0], int.Parse(arguments[1]));
        var earned = Earned();
        var lost = saved.Where(line => line.Split(' ') is [var name, var count] && earned.GetValueOrDefault(name) < long.Parse(count)).ToList();
        Assert.True(lost.Count == 0, "The last save had more: " + string.Join(", ", lost));
        Player.OnSaved += _ => File.WriteAllLines(earnedFile, Earned().Select(static entry => $"{entry.Key} {entry.Value}"));

        var killer = new SceneObject("Killer").Add<Killer>();
        killer.SceneObject.KeepAcrossScenes();
        (killer.Moment, killer.Complaints) = (moment, robot.Complaints);
        killer.FramesLeft = robot.Random.Next(1, moment switch { Moment.Any => 3000, Moment.Attic or Moment.Clock or Moment.Wheel => 150, Moment.SceneChange => 60, _ => 40 });
        var (end, stars) = (FrameTime.UtcNow.AddDays(MostDays), PlayerItems.Current.Experience.Count);
        while (moment != Moment.Never || PlayerItems.Current.Experience.Count == stars)
        {
            Assert.True(FrameTime.UtcNow < end, $"No {moment} came. {robot.Situation}");
            robot.Visit(minutes: 5);
            killer.IsTravelling = moment == Moment.SceneChange;
            if (killer.IsTravelling)
            {
                Hollow.Enter();
                Hollow.Leave();
            }
            robot.ComeBackAt(FrameTime.UtcNow.AddHours(5));
        }
        Assert.Empty(robot.Complaints);
        return 0;
    }

    static string KillAgainAndAgain(string profile, Moment[] kills, int seed)
    {
        var folder = Profiles.Folder($"killed-{profile}");
        Profiles.Copy(Profiles.Folder(profile), folder);
        // The last start is left alive, and must earn something.
        foreach (var (index, moment) in kills.Append(Moment.Never).Index())
        {
            using var game = Process.Start(new ProcessStartInfo(PlayTestProcess.ProgramPath, [Argument, folder, $"{seed + 2 * index}", $"{moment}"])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            var errors = game.StandardError.ReadToEndAsync();
            var output = game.StandardOutput.ReadToEnd();
            game.WaitForExit();
            if (moment == Moment.Never ? game.ExitCode != 0 : output.Trim() != Killed)
                return $"Start {index + 1} of {folder} ({moment}) failed: {output}{errors.Result}";
        }
        return null;
    }

    /// <summary>
    /// Goods, finished quests and buildings. Bubbles, which burst by themselves, are left out. A loose piece in the attic counts as what it turns into
    /// as soon as the shed has room.
    /// </summary>
    static Dictionary<string, long> Earned()
    {
        var earned = new Dictionary<string, long> { ["level"] = Player.Current.level };
        foreach (var item in ItemDatabase.EnumerateEntries().Where(static item => item.ObjectName != "soap-bubble"))
        {
            var name = item.ObjectName is "loose-plank" or "loose-nail" or "loose-brick" ? item.ObjectName["loose-".Length..] : item.ObjectName;
            earned[name] = earned.GetValueOrDefault(name) + (long)PlayerItems.Current.ItemCount(item);
        }
        // The price of a prize that waits on the wheel is taken at the next start at the latest.
        foreach (var wheel in PlayerEntities.Current.GetEntities().OfType<EntityCasino>())
            if (wheel is { CurrentReward: not null, IsPricePaid: false })
                earned[wheel.RollPrice.Data.ObjectName] -= (long)wheel.RollPrice.Count;
        earned["quests"] = WholeStory.Quests.Count(QuestManager.Current.IsComplete);
        if (!Hollow.IsHere)
            foreach (var same in PlayerEntities.Current.GetEntities(IsBuilding).GroupBy(static entity => entity.name))
                earned["built-" + same.Key] = same.Count();
        return earned;
    }

    static bool IsBuilding(EntityBase entity) =>
        entity is EntityYard or EntityBusiness or EntityFarm or EntityPlant or EntityAnimal || entity.EntityData.Category == Database.GetCategoryHash("decor");

    /// <summary>Counts the frames in which its moment lasts, and then kills the process as the operating system would.</summary>
    sealed class Killer : SceneComponent
    {
        public Moment Moment;
        public int FramesLeft;
        public bool IsTravelling;
        public List<string> Complaints;

        bool IsNow => Moment switch
        {
            Moment.Any => true,
            Moment.Lesson => Robot.IsInLesson,
            Moment.Talk => Hands.Window is UIConversation,
            Moment.Attic => Hands.Window is UIMerge,
            Moment.Clock => GamePlay.isPlaying,
            Moment.Wheel => Hands.Window != null && Hands.Window.ObjectName == "wheel",
            Moment.Room => Hands.Window is UIInteriorWindow,
            Moment.SceneChange => IsTravelling,
            _ => false,
        };

        protected override void AfterFrame()
        {
            if (!IsNow || --FramesLeft > 0)
                return;
            Console.WriteLine(string.Join('\n', [.. Complaints, Killed]));
            Process.GetCurrentProcess().Kill();
        }
    }
}
