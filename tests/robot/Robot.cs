namespace Cloverfold.Tests;

using System.Linq;

/// <summary>A casual player. It reads the game's state to decide, acts only through <see cref="Hands"/>, and gives itself nothing.</summary>
sealed class Robot
{
    /// <summary>A deed that failed is not tried again for so many seconds.</summary>
    const int RestAfterMiss = 90;

    const int IdleStep = 5, ThinkingSeconds = 1, ReadingSeconds = 3;

    /// <summary>Up to this level everything is new, and the robot is slower and more patient.</summary>
    const int BeginnersLevel = 5;

    public static readonly DateTime FirstMorning = new(2025, 5, 5, 10, 0, 0, DateTimeKind.Utc);

    readonly List<Activity> activities;
    readonly Dictionary<string, long> resting = [];
    readonly HashSet<WindowBase> checkedWindows = [];
    int nextSide;
    double stars;

    /// <summary>Takes over the valley that is open.</summary>
    public Robot(int seed = 1)
    {
        Random = new(seed);
        Play.FrameLength = 1f / 15;
        activities = [.. typeof(Activity).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Activity)) && !type.IsAbstract)
            .Select(static type => (Activity)Activator.CreateInstance(type)).OrderBy(static activity => activity.Turn)
            .ThenBy(static activity => activity.GetType().Name, StringComparer.Ordinal)];
        activities.ForEach(activity => activity.Robot = this);
        EngineLog.Written += (text, trace, level) =>
        {
            // Any player may wall a walker in.
            if (level != LogLevel.Log && !text.Contains("sound device") && !text.Contains("finds no way"))
                Complaints.Add(text);
        };
        PlayerItems.OnGlobalItemsUpdate += (id, count, _) => stars += id == Item.ExperienceID && count > 0 ? count : 0;
        Hands.OnTapped += () => Window();
        GUIManager.OnWindowOpened += window => SeenWindows.Add(window.ObjectName);
    }

    /// <summary>The robot's own dice, which leave those of the game alone.</summary>
    public Random Random { get; }

    public IReadOnlyList<Activity> Activities => activities;

    public Needs Needs { get; } = new();

    /// <summary>The errors and warnings of the game's log, and the faults of the texts in the windows that it saw.</summary>
    public List<string> Complaints { get; } = [];

    /// <summary>Everything that it did or tried, a line each.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>The diary is also written to this file, unless it is null.</summary>
    public string DiaryFile { get; set; } = Environment.GetEnvironmentVariable("CLOVERFOLD_DIARY");

    /// <summary>When each level was reached.</summary>
    public Dictionary<int, DateTime> Levels { get; } = [];

    public HashSet<string> SeenWindows { get; } = [];

    /// <summary>How often each activity has acted.</summary>
    public Dictionary<Type, int> Deeds { get; } = [];

    /// <summary>Runs before each deed. A test disturbs the robot here.</summary>
    public Action BeforeDeed { get; set; }

    public long VisitEnd { get; private set; } = long.MaxValue;

    /// <summary>True in the last round of a visit, in which long jobs are best.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>What it waits for and what it did last, for the message of a failed test.</summary>
    public string Situation => $"Level {Player.Current.level}, {PlayerItems.Current.Coins}. Quests: {Story.Running}. Goals: {Goals.Text}. "
        + $"Lacking: {string.Join(", ", Needs.Runs.Where(static run => run.Value.IsForQuest).Select(static run => run.Key.ObjectName))}. Open: {string.Join(", ", WindowBase.Opened.Select(static window => window.ObjectName))}. Lesson: {HoldingLesson}. Carried: {Map.DraggedObject}. Speaker: {Pupil.Line}\n{string.Join('\n', Diary.TakeLast(12))}";

    /// <summary>Starts the game of the data folder as a person gets it, with its story and lessons, on a fixed day.</summary>
    public static Robot Begin(int seed, DateTime? time = null)
    {
        TutorialActionOpeningComic.IsWanted = true;
        FrameTime.Zone = TimeZoneInfo.Utc;
        Dice.Seed(seed);
        var robot = new Robot(seed);
        FrameTime.UtcNow = time ?? FirstMorning;
        Valley.Open("main");
        return robot;
    }

    public T Get<T>() where T : Activity => activities.OfType<T>().Single();

    /// <summary>Lets one activity do what it can, whatever else waits. Returns whether it did anything.</summary>
    public bool Do<T>() where T : Activity => Act(Get<T>());

    /// <summary>Plays until the time is up, the condition holds, or nothing has been worth doing for a while.</summary>
    public void Visit(double minutes, Func<bool> until = null)
    {
        VisitEnd = Clocks.time + (long)(minutes * 60);
        for (var idle = 0; Clocks.time < VisitEnd && idle < (Player.Current.level <= BeginnersLevel ? 300 : 45) && until?.Invoke() != true;)
        {
            idle = Round() ? 0 : idle + IdleStep;
            if (idle == 0)
                continue;
            Play.Wait(IdleStep / 2f);
            Hands.Think(IdleStep / 2f);
        }
        IsLeaving = true;
        if (until?.Invoke() != true)
            activities.FindAll(static activity => activity.Turn == Activity.Turns.Producing).ForEach(activity => Act(activity));
        IsLeaving = false;
        Settle();
    }

    /// <summary>Closes the game, and starts it from the disk at a later time.</summary>
    public void ComeBackAt(DateTime time)
    {
        Player.Current.TrySave(false);
        Valley.StartAgain(time > FrameTime.UtcNow ? time : null);
        Note("comes back");
        if (Player.Current.level <= BeginnersLevel)
            return;
        Settle();
        Hands.ZoomOut();
    }

    /// <summary>
    /// Does one deed, from the plain map and back to it. The attempt returns whether the game answered as it should. A miss goes into the
    /// diary, and a deed of that name then rests for a while.
    /// </summary>
    /// <param name="isRoutine">A person does it without stopping to think.</param>
    public bool Try(string deed, Func<bool> attempt, bool isRoutine)
    {
        if (resting.GetValueOrDefault(deed) > Clocks.time)
            return false;
        var player = Player.Current;
        BeforeDeed?.Invoke();
        Hands.Think(isRoutine && Player.Current.level > BeginnersLevel ? 0 : ThinkingSeconds);
        Settle();
        // After a restart the entities that the deed was about are gone.
        if (Player.Current != player)
            throw new Restarted();
        string miss;
        try
        {
            miss = attempt() ? null : "nothing came of it";
        }
        // What the robot looks for is not there. The game's own exceptions end up in the log instead.
        catch (Exception e) when (e is InvalidOperationException or NullReferenceException or ArgumentOutOfRangeException)
        {
            miss = e.Message;
        }
        // A talk or a lesson that began meanwhile is no fault of the game.
        if (miss != null && (IsInLesson || Hands.Window is UIConversation or UILevelUpInterface))
            return false;
        Note(miss == null ? deed : $"MISSED {deed}: {miss} [{string.Join(' ', WindowBase.Opened.Select(static window => window.ObjectName))}]");
        if (miss != null)
        {
            Play.Look($"robot missed {Diary.Count}");
            resting[deed] = Clocks.time + RestAfterMiss;
        }
        Settle();
        // A stray tap has hit the signpost. The valley's entities are new after the way back.
        if (Hollow.IsHere)
        {
            Hollow.Leave();
            throw new Restarted();
        }
        return miss == null;
    }

    /// <summary>Listens to talks, follows lessons and closes windows, until the map is free.</summary>
    public void Settle()
    {
        for (var steps = 0; FollowLesson() || Window() != null || Map.DraggedObject != null; steps++)
        {
            Assert.True(steps < 400, "The robot cannot get back to the map. " + Situation);
            if (IsInLesson || activities.Exists(static activity => activity.Leave()))
                continue;
            // A stray tap may have begun a video, which covers even a talk.
            if (SceneObject.First<AdPanel>() != null)
                Play.Press(Key.Escape);
            else if (Map.DraggedObject != null && Window() == null)
                Hands.Answer(Icons.cancel);
            else if ((Window() is UIConversation or UIComics or UILevelUpInterface || steps % 4 == 2) && Pupil.Read())
                Hands.Think(ReadingSeconds);
            else if (steps % 4 < 3)
                Play.Press(Key.Escape);
            else
                // Hints and boxes wait for a tap anywhere.
                Play.Tap(new Vector2(Pointer.ScreenSize.X / 2, 8));
            Play.Wait(0.4f);
        }
        Hands.WaitForCurtain();
        checkedWindows.Clear();
    }

    /// <summary>Does one step of a lesson that holds the controls, in a window too. Returns false when no lesson does.</summary>
    public bool FollowLesson()
    {
        if (!IsInLesson)
            return false;
        Window();
        Pupil.WaitForRest();
        BeforeDeed?.Invoke();
        if (Pupil.Step())
            Hands.Think(ReadingSeconds);
        else if (WindowBase.Opened.Exists(static window => window is UIDialog))
            // A stray tap has opened it, and the lesson hides its pointer until it is closed.
            Play.Press(Key.Escape);
        Play.Wait(0.5f);
        return true;
    }

    /// <summary>Makes room for goods by selling what there is most too much of. Returns whether they fit then.</summary>
    public bool MakeRoom(List<Item> goods)
    {
        var items = PlayerItems.Current;
        if (items.GetStorageTight(goods) is not { } storage)
            return true;
        foreach (var owned in storage.GetItems().Where(static item => item.Weight > 0).Select(static item => item.Data).OrderByDescending(Needs.Surplus).ToList())
        {
            var count = (int)Math.Min(10, Needs.Surplus(owned));
            if (count > 0 && activities.OrderByDescending(static activity => activity.Turn).Any(activity => activity.Sell(owned, count)) && items.CanAddItems(goods))
                return true;
        }
        return false;
    }

    public void Note(string line)
    {
        for (var level = 1; level <= Player.Current.level; level++)
            Levels.TryAdd(level, FrameTime.UtcNow);
        Diary.Add($"{FrameTime.UtcNow:MM-dd HH:mm:ss} L{Player.Current.level} {line}{(stars > 0 ? $" (+{stars} stars)" : "")}");
        stars = 0;
        if (DiaryFile != null)
            System.IO.File.AppendAllLines(DiaryFile, [Diary[^1]]);
    }

    public static bool IsInLesson => HoldingLesson != null;

    static TutorialBase HoldingLesson => SceneObject.All<TutorialBase>().Find(static lesson => lesson.IsPlaying()
        && (GameCamera.GotRestictions(lesson) || lesson.AllStages().Any(GameCamera.GotRestictions)));

    bool Round()
    {
        var acted = false;
        try
        {
            foreach (var chore in activities.FindAll(static activity => activity.Turn != Activity.Turns.Side))
                acted |= Act(chore);
            var sides = activities.FindAll(static activity => activity.Turn == Activity.Turns.Side);
            for (var i = 0; i < sides.Count && Clocks.time < VisitEnd; i++)
                if (Act(sides[nextSide++ % sides.Count]))
                    return true;
        }
        catch (Restarted)
        {
            return true;
        }
        return acted;
    }

    bool Act(Activity activity)
    {
        Settle();
        Needs.Plan(activities);
        if (!activity.Act())
            return false;
        Deeds[activity.GetType()] = Deeds.GetValueOrDefault(activity.GetType()) + 1;
        return true;
    }

    /// <summary>The topmost window, whose texts are read the first time that the robot sees it.</summary>
    WindowBase Window()
    {
        var window = Hands.Window;
        if (window != null && checkedWindows.Add(window))
            Complaints.AddRange(Windows.FindTextFaults(window.SceneObject));
        return window;
    }

    sealed class Restarted : Exception;
}
