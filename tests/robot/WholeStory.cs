/*
 * Runs one playthrough and returns 0 if it passes, or 1 after an exception while playing. Run
 * prepares the profile folder, starts the game and leaves the rest to PlayAll, which plays day
 * after day until the last chapter and the open quests are done, and then checks the outcome. Each
 * day passes through PlayDay to Visit, which prints new complaints and levels and has Keep save
 * the profile at each chapter's end. Such a saved folder can be the start of a later run.
 */
using System.Globalization;
using System.IO;

namespace Cloverfold.Tests;

using System.Linq;

/// <summary>
/// The robot plays the whole story in short visits, some each day: <c>./test story [SEED [FOLDER]]</c>. It leaves the profile of each
/// chapter's end in out/story, and with such a folder it goes on from there. An even seed plays in Russian.
/// </summary>
sealed class WholeStory
{
    const string Folder = "out/story", TimeFile = "time.txt";

    const int MostDays = 70;

    /// <summary>
    /// The order counts: the chapter field is an index into this list, and the last entry has to be
    /// done before the run can end.
    /// </summary>
    static readonly string[] chapterEnds =
        ["grass-so-green", "tea-for-everybody", "tick", "two-ends-of-a-bench", "surely-maybe", "what-the-slope-whispers", "the-bottom-of-the-bag", "one-more-letter"];

    /// <summary>The hour of each visit of a day, and its least and most minutes.</summary>
    static readonly (double Hour, int Least, int Most)[] visits = [(8, 5, 7), (12.75, 4, 7), (18.5, 7, 11), (22, 5, 8)];

    /// <summary>When the designers want these levels to be reached.</summary>
    static readonly Dictionary<int, TimeSpan> plannedLevels = new()
    {
        [5] = TimeSpan.FromMinutes(16), [10] = TimeSpan.FromDays(2), [20] = TimeSpan.FromDays(13), [30] = TimeSpan.FromDays(41),
    };

    readonly Robot robot;
    /// <summary>
    /// Add returns true only for a new text, so Visit prints each complaint once. Anything in here
    /// fails the run at its end.
    /// </summary>
    readonly HashSet<string> shownComplaints = [];
    int chapter, shownLevel;

    /// <summary>
    /// What a loaded profile has already reached counts as handled, so Visit neither saves those
    /// chapters nor prints those levels again.
    /// </summary>
    WholeStory(Robot robot) => (this.robot, chapter, shownLevel) = (robot, chapterEnds.Count(IsDone), Player.Current.level);

    /// <summary>
    /// The filter runs anew at each use, so the loop in PlayAll notices quests that were finished
    /// meanwhile.
    /// </summary>
    static IEnumerable<QuestData> OpenQuests => QuestDatabase.GetWithCategory([Database.GetCategoryHash("Main"), Database.GetCategoryHash("Secondary"),
        Database.GetCategoryHash("Expedition")])
        .Where(static quest => !QuestManager.Current.IsComplete(quest));

    public static int Run(string[] options)
    {
        var (seed, from) = (options.Length > 0 ? int.Parse(options[0]) : 1, options.ElementAtOrDefault(1));
        var (data, diary) = (Path.Combine(Folder, $"playing-{seed}"), Path.Combine(Folder, $"diary-{seed}.txt"));
        // This comes before the next lines because it empties the folder that will hold the log,
        // and creates the parent folder, without which File.Delete would throw.
        Copy(from, data);
        File.Delete(diary);
        EngineLog.Echo = false;
        EngineLog.OpenFile(Path.Combine(data, "log.txt"));
        Start(data, withGameContent: true);
        var robot = Robot.Begin(seed, from == null ? null : DateTime.Parse(File.ReadAllText(Path.Combine(from, TimeFile)), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind));
        robot.DiaryFile = diary;
        Language.SwitchLanguage(seed % 2 == 0 ? LanguageCode.RU : LanguageCode.EN);
        try
        {
            new WholeStory(robot).PlayAll(isFromStart: from == null);
            return 0;
        }
        catch (Exception e)
        {
            // A failed assertion is shown without its stack trace. The robot's situation is added
            // unless the message holds it already, as the one from Robot.Settle does.
            Console.WriteLine($"{e.Message}\n{(e is Xunit.Sdk.XunitException ? "" : e.StackTrace + "\n")}{(e.Message.Contains("Goals:") ? "" : robot.Situation)}");
            Console.WriteLine($"The profile is in {Keep($"failed-{seed}")}, and all that the robot did in {diary}.");
            return 1;
        }
    }

    /// <summary>
    /// A name that the database lacks counts as not done.
    /// </summary>
    static bool IsDone(string quest) => QuestDatabase.Get(quest) != null && Goals.IsDone(quest);

    static string Keep(string name)
    {
        var folder = Path.Combine(Folder, name);
        Player.Current.TrySave(false);
        Copy(AppFiles.DataFolder, folder);
        // Written after the copy, which empties the target first and may bring along an older time
        // file. The "O" format lets Run read the exact time back.
        File.WriteAllText(Path.Combine(folder, TimeFile), FrameTime.UtcNow.ToString("O"));
        return folder;
    }

    /// <summary>Replaces a folder by a copy of another, or by an empty one.</summary>
    static void Copy(string source, string target)
    {
        if (Directory.Exists(target))
            Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(target);
        foreach (var file in source == null ? [] : Directory.GetFiles(source))
            File.Copy(file, Path.Combine(target, Path.GetFileName(file)));
        foreach (var folder in source == null ? [] : Directory.GetDirectories(source))
            Copy(folder, Path.Combine(target, Path.GetFileName(folder)));
    }

    void PlayAll(bool isFromStart)
    {
        if (isFromStart)
            Visit(25);
        var day = FrameTime.UtcNow.Date;
        for (; !IsDone(chapterEnds[^1]) || OpenQuests.Any(); day = day.AddDays(1))
        {
            // Days drops the fraction. Midnight of the date 71 days after the first lies 70 days
            // and 14 hours after the first morning, which fails, so the date before it is the last
            // that this loop plays.
            Assert.True((day - Robot.FirstMorning).Days < MostDays, $"These quests are still open: {string.Join(' ', OpenQuests.Select(static quest => quest.ObjectName))}.");
            PlayDay(day);
        }
        // The game goes on after the Fair.
        PlayDay(day);
        Console.WriteLine(string.Join(", ", robot.Deeds.Select(static deeds => $"{deeds.Key.Name} {deeds.Value}")));
        Assert.True(shownComplaints.Count == 0, "The game's log has the complaints above.");
        // The robot notes levels and deeds only while it plays, so after a start from a saved
        // folder the times of the earlier levels would be wrong.
        if (!isFromStart)
            return;
        // A third either way is allowed: level 5, planned after 16 minutes, may come between 10:40
        // and 21:20. A level that was not reached has no entry, and the lookup throws.
        foreach (var (level, planned) in plannedLevels)
            Assert.True(Math.Abs((robot.Levels[level] - Robot.FirstMorning) / planned - 1) <= 1 / 3.0, $"Level {level} was planned after {Describe(planned)}.");
        Assert.Equal("", string.Join(' ', robot.Activities.Where(activity => !robot.Deeds.ContainsKey(activity.GetType())).Select(static activity => activity.GetType().Name)));
        var unseen = WindowBase.ExistingOrdered.Select(static window => window.GetType()).Except(robot.SeenWindows).Select(static type => type.Name);
        Console.WriteLine("Windows that the robot never saw: " + string.Join(' ', unseen));
    }

    void PlayDay(DateTime day)
    {
        var (before, count) = (Progress(), 0);
        foreach (var (hour, least, most) in visits)
        {
            // Up to half an hour to either side, so the visit of 8 begins between 7:30 and 8:30.
            // Times that the game's clock has passed are skipped, such as that morning visit after
            // the long first one.
            var time = day.AddHours(hour + robot.Random.NextDouble() - 0.5);
            // Life happens, and one visit in seven is left out.
            if (time < FrameTime.UtcNow || robot.Random.Next(7) == 0)
                continue;
            robot.ComeBackAt(time);
            Visit(robot.Random.Next(least, most + 1));
            count++;
        }
        // A day with one visit or none may pass without progress.
        Assert.True(count < 2 || Progress() != before, "A whole day brought no progress.");
    }

    static (int, double) Progress() => (Player.Current.level, PlayerItems.Current.Experience.Count);

    void Visit(int minutes)
    {
        robot.Visit(minutes);
        // The story goes on, so that one run finds all complaints. It fails at its end.
        foreach (var complaint in robot.Complaints.Where(shownComplaints.Add))
            Console.WriteLine($"COMPLAINT on {FrameTime.UtcNow:MM-dd HH:mm}: {complaint}");
        for (; robot.Levels.TryGetValue(shownLevel + 1, out var time); shownLevel++)
            Console.WriteLine($"Level {shownLevel + 1} after {Describe(time - Robot.FirstMorning)}: {Story.Running}");
        // It stops at the first chapter that is not done. Two chapters that end in the same visit
        // are both saved with the state after that visit.
        for (; chapter < chapterEnds.Length && IsDone(chapterEnds[chapter]); chapter++)
            Keep($"chapter-{chapter + 1}");
    }

    /// <summary>
    /// For example, 75 minutes stay minutes, 100 minutes become 1.7 hours and 36 hours become 1.5
    /// days.
    /// </summary>
    static string Describe(TimeSpan time) =>
        time.TotalMinutes < 90 ? $"{time.TotalMinutes:0.0} minutes" : time.TotalDays < 1 ? $"{time.TotalHours:0.0} hours" : $"{time.TotalDays:0.0} days";
}
