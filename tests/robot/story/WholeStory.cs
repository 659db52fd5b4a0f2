namespace Cloverfold.Tests;

using System.Linq;

/// <summary>
/// The robot plays the whole story in short visits, some each day: <c>./test story [SEED [FOLDER]]</c>. It leaves the profile of each
/// chapter's end in out/story, and with such a folder it goes on from there. An even seed plays in Russian.
/// </summary>
sealed class WholeStory
{
    public const string BeforeTheFair = "before-the-fair";

    const int MostDays = 70, MostDaysForAGoal = 9;

    static readonly string[] chapterEnds =
        ["grass-so-green", "tea-for-everybody", "tick", "two-ends-of-a-bench", "surely-maybe", "what-the-slope-whispers", "the-bottom-of-the-bag", "one-more-letter"];

    /// <summary>When the designers want these levels to be reached.</summary>
    static readonly Dictionary<int, TimeSpan> plannedLevels = new()
    {
        [5] = TimeSpan.FromMinutes(16), [10] = TimeSpan.FromDays(2), [20] = TimeSpan.FromDays(13), [30] = TimeSpan.FromDays(41),
    };

    /// <summary>The windows that a game without a server may never open.</summary>
    static readonly string[] neverOpened =
    [
        "await", "friend-by-number", "friends", "older-valley", "other-valley-invitation", "other-valleys", "profile-card", "quit", "vote",
        // It teaches how to feed hens, which the robot may have found out by itself.
        "film",
        // It asks before the scissors cut a lace. The robot may never have both on the board at once.
        "merge-conversion",
        // Only sample pages show these.
        "asset-loader", "double-reward",
        // These are never shown as windows.
        "confirm-place", "pet-present", "pet-router", "Frozen",
    ];

    readonly Robot robot;
    readonly int seed;
    readonly HashSet<string> shownComplaints = [];
    readonly Patience goalPatience = new(hours: MostDaysForAGoal * 24);
    int chapter, shownLevel;

    WholeStory(Robot robot, int seed) => (this.robot, this.seed, chapter, shownLevel) = (robot, seed, chapterEnds.Count(Goals.IsDone), Player.Current.level);

    /// <summary>The quests of the story and the side quests.</summary>
    public static IEnumerable<QuestData> Quests =>
        QuestDatabase.GetWithCategory([Database.GetCategoryHash("Main"), Database.GetCategoryHash("Secondary"), Database.GetCategoryHash("Expedition")]);

    static IEnumerable<QuestData> OpenQuests => Quests.Where(static quest => !QuestManager.Current.IsComplete(quest));

    public static int Run(string[] options)
    {
        var (seed, from) = (options.Length > 0 ? int.Parse(options[0]) : 1, options.ElementAtOrDefault(1));
        if (from == "kills")
            return Report(KilledGames.Run(seed));
        var (data, diary) = (Profiles.Folder($"playing-{seed}"), Profiles.Folder($"diary-{seed}.txt"));
        Profiles.Copy(from, data);
        File.Delete(diary);
        var robot = Profiles.Play(data, seed);
        robot.DiaryFile = diary;
        try
        {
            var story = new WholeStory(robot, seed);
            story.PlayAll(isFromStart: from == null);
            return Report(from == null ? story.Judge() : [.. story.shownComplaints]);
        }
        catch (Exception e)
        {
            Console.WriteLine($"{e.Message}\n{(e is Xunit.Sdk.XunitException ? "" : e.StackTrace + "\n")}{(e.Message.Contains("Goals:") ? "" : robot.Situation)}");
            Console.WriteLine($"The profile is in {Profiles.Keep($"failed-{seed}")}, and all that the robot did in {diary}.");
            return 1;
        }
    }

    /// <summary>The name of a kept profile. Other seeds than the first have their own, so that several can run at once.</summary>
    public static string ProfileName(string name, int seed) => seed == 1 ? name : $"{name}-seed-{seed}";

    static int Report(List<string> faults)
    {
        faults.ForEach(Console.WriteLine);
        return faults.Count == 0 ? 0 : 1;
    }

    void PlayAll(bool isFromStart)
    {
        if (isFromStart)
            Visit(25);
        var day = FrameTime.UtcNow.Date;
        for (; OpenQuests.Any(); day = day.AddDays(1))
        {
            Assert.True((day - Robot.FirstMorning).Days < MostDays, $"These quests are still open: {string.Join(' ', OpenQuests.Select(static quest => quest.ObjectName))}.");
            PlayDay(day);
        }
        Console.WriteLine($"All quests are done after {Describe(FrameTime.UtcNow - Robot.FirstMorning)}.");

        // The game goes on after the Fair, also for somebody who has been away for long.
        goalPatience.Forget();
        var (level, deeds) = (Player.Current.level, new Dictionary<Type, int>(robot.Deeds));
        for (var end = (day = day.AddDays(8)).AddDays(10); day < end && Player.Current.level == level; day = day.AddDays(1))
            PlayDay(day);
        Assert.True(Player.Current.level > level, "No level came after the Fair.");
        foreach (var activity in (Type[])[typeof(SendingTrucks), typeof(TakingGifts)])
            Assert.True(robot.Deeds[activity] > deeds[activity], $"{activity.Name} has ended with the Fair.");
        Console.WriteLine(string.Join(", ", robot.Deeds.Select(static deeds => $"{deeds.Key.Name} {deeds.Value}")));
    }

    /// <summary>What was wrong with a game that was played from its start to its end.</summary>
    List<string> Judge()
    {
        List<string> faults = [.. shownComplaints];
        foreach (var (level, planned) in plannedLevels)
            if (Math.Abs((robot.Levels[level] - Robot.FirstMorning) / planned - 1) > 1 / 3.0)
                faults.Add($"Level {level} was planned after {Describe(planned)}.");
        faults.AddRange(robot.Activities.Where(activity => !robot.Deeds.ContainsKey(activity.GetType())).Select(static activity => $"It never did {activity.GetType().Name}."));
        faults.AddRange(WindowBase.ExistingOrdered.Select(static window => window.ObjectName).Except(robot.SeenWindows).Except(neverOpened)
            .Select(static window => $"It never opened the window {window}."));
        faults.AddRange(KilledGames.Run(seed));
        return faults;
    }

    void PlayDay(DateTime day)
    {
        var (before, count) = (Progress(), 0);
        foreach (var (time, minutes) in CasualDay.Visits(day, robot.Random))
        {
            if (!Goals.IsDone("may-i-have-this-dance") && Player.Current.level >= 29)
                Profiles.Keep(ProfileName(BeforeTheFair, seed));
            robot.ComeBackAt(time);
            Visit(minutes);
            count++;
        }
        Assert.True(count < 2 || Progress() != before, "A whole day brought no progress.");
        var stuck = goalPatience.Stale([.. Goals.Open], static line => $"{line.Text} {line.Progress}");
        Assert.True(stuck.Count == 0, $"This has not moved for {MostDaysForAGoal} days: {stuck.FirstOrDefault()?.Text}");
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
        for (; chapter < chapterEnds.Length && Goals.IsDone(chapterEnds[chapter]); chapter++)
            Profiles.Keep(ProfileName($"chapter-{chapter + 1}", seed));
    }

    static string Describe(TimeSpan time) =>
        time.TotalMinutes < 90 ? $"{time.TotalMinutes:0.0} minutes" : time.TotalDays < 1 ? $"{time.TotalHours:0.0} hours" : $"{time.TotalDays:0.0} days";
}
