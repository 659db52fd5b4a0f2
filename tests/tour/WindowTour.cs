namespace Cloverfold.Tests;

/// <summary>
/// Opens every window of the game on a farm near the end of the story, filled as a player would find it. Each stop is checked for faults
/// and, in a real window, saved as a picture. The other files of this class hold the stops.
/// </summary>
public sealed partial class WindowTour(LanguageCode language)
{
    const float SettlingTime = 1.2f;

    readonly HashSet<WindowBase> seen = [];
    readonly HashSet<string> prices = [], triedPrices = [];

    /// <summary>Raised with the name and the window of each stop, after the window has come to rest.</summary>
    public event Action<string, WindowBase> OnStop;

    /// <summary>What is wrong with the windows, and the stops that could not be reached.</summary>
    public SortedSet<string> Faults { get; } = [];

    /// <summary>The names of the pictures, in the order of the tour.</summary>
    public List<string> Pictures { get; } = [];

    /// <summary>Runs the tour in a program that has started the game loop by itself, such as a benchmark.</summary>
    /// <param name="runFrame">Runs one frame of that many seconds, usually with <see cref="WindowLoop.Frame"/>.</param>
    public void Run(Action<float> runFrame)
    {
        GameUnderTest.StartIn(runFrame);
        Run();
    }

    /// <param name="word">Limits the tour to the legs that have this word in their name.</param>
    internal void Run(string word = "")
    {
        Action[] legs = [Settings, Quests, Talking, Production, Building, Deliveries, Trade, Bargains, Gifts, Collections, Pet, Wheel, Rooms, Merging, Clock, Social];
        var chosen = Array.FindAll(legs, leg => leg.Method.Name.Contains(word, StringComparison.OrdinalIgnoreCase));
        if (chosen.Length == 0)
            throw new ArgumentException($"No leg of the tour has \"{word}\" in its name. There are {string.Join(", ", legs.Select(static leg => leg.Method.Name))}.");
        Play.FrameLength = 1f / 20;
        using var server = Post.Serve();
        OpenFarm();
        foreach (var leg in chosen)
            Try(leg.Method.Name, leg);
        if (word == "")
            foreach (var window in WindowBase.ExistingOrdered)
                if (!seen.Contains(window) && window is not CachedBackgroundScreenshotWindow && window.SceneObject.GetBelow<UiPainter>(true) != null)
                    Try(window.ObjectName, () => Visit(window));
        Leave();
        // A later step may have closed their window. It is then better a stop of its own.
        prices.ExceptWith(triedPrices);
        foreach (var price in prices)
            Faults.Add($"{price}: no stop tries this price");
    }

    static T Get<T>() where T : WindowBase => WindowBase.GetElement<T>();

    static void OpenWindowOf(string type) => OpenWindowOf(Valley.Find(type));

    static void OpenWindowOf(EntityBase entity)
    {
        GameCamera.Instance.ShowInstant(entity.Position);
        // A player sees the entity for longer than the tap takes.
        Play.Frames(3);
        EntityGUIManager.OpenEntityInterface(entity);
    }

    static void CloseWindows()
    {
        // Closing a window may open the next one of a queue.
        for (var round = 0; round < 20 && (round == 0 || WindowBase.Opened.Count > 0); round++)
        {
            foreach (var window in WindowBase.Opened.ToArray())
                window.Close(true);
            Play.Wait(0.4f);
        }
        Hands.WaitForCurtain();
    }

    void OpenFarm()
    {
        Farm.Open();
        Language.SwitchLanguage(language);
        Valley.OpenAllLand();
        var running = Story.Quest("chairs-for-all");
        Player.Current.level = running.Level;
        Stop<UIDialog>("repair", static () => Valley.Tap("quarry"));
        Leave();
        var (areas, count) = (AreaManager.Instance.Areas, 0);
        foreach (var quest in QuestDatabase.EnumerateEntries())
            if (quest.Level < running.Level - 2 && quest.Settings.Name != "Seasonal")
            {
                QuestManager.Current.MarkComplete(quest);
                Shortcuts.FulfilGoals(quest, areas[count++ % areas.Count].Center);
            }
        Shortcuts.GoToQuest(running);
        foreach (var entity in PlayerEntities.Current.GetEntities().ToArray())
            if (entity.GetData<ComponentRepairableData>() is { IsRepaired: false })
                Shortcuts.Mend(entity);
        Play.Wait(1);
        Seasons.Begin("blossom-weeks");
        Pantry.Give("coin 296400, gem 140, clover 24, ticket 2, wheat 14, corn 9, carrot 6, hay 4, apple 7, egg 5, milk 3, flour 6, bread 4, bun 2, "
            + "apple-pie 3, strawberry 5, plank 7, nail 4, brick 3, log 5, dog-biscuit 3");
        // Offers and seasons begin when a profile is loaded.
        Valley.Reopen();
        CloseWindows();
    }

    /// <summary>
    /// Tries the prices of a stop, also of windows that lie under others, from the uppermost down. It is the last thing there because the presses
    /// close windows.
    /// </summary>
    void Leave()
    {
        Try("prices", () =>
        {
            // Some windows open again when another closes.
            for (var round = 0; round < 10 && WindowBase.Opened.Count > 0; round++)
            {
                var covered = WindowBase.Opened.ToArray()[..^1];
                Faults.UnionWith(PriceFaults.Find([.. WindowBase.Opened], triedPrices));
                CloseBut(covered);
            }
        });
        CloseWindows();
    }

    static void CloseBut(IList<WindowBase> kept)
    {
        foreach (var window in WindowBase.Opened.ToArray())
            if (!kept.Contains(window))
                window.Close(true);
        // For a moment, presses may still be meant for what has closed by itself.
        Play.Wait(1);
    }

    /// <summary>Tries the prices of the uppermost window, and closes it.</summary>
    void Close<T>() where T : WindowBase => Try("prices", () =>
    {
        var others = WindowBase.Opened.ToArray()[..^1];
        Faults.UnionWith(PriceFaults.Find([Get<T>()], triedPrices));
        CloseBut(others);
    });

    /// <summary>Closes all windows and opens one that needs no data.</summary>
    void Stop<T>(string name) where T : WindowBase => Stop<T>(name, static () => Get<T>().Open());

    /// <summary>Closes all windows and opens the window of the first entity of a type.</summary>
    void Stop<T>(string name, string type) where T : WindowBase => Stop<T>(name, () => OpenWindowOf(type));

    void Stop<T>(string name, Action open) where T : WindowBase
    {
        Leave();
        // The next window offers a video again.
        Hands.WaitUntil(static () => AdsVantor.BestWrapper() != null, 10);
        Then<T>(name, open);
    }

    /// <summary>A stop that goes on from the windows that are open.</summary>
    void Then<T>(string name, Action open) where T : WindowBase => Try(name, () =>
    {
        open();
        Hands.WaitUntil(GUIManager.IsWindowOpened<T>, 6);
        Check(name, Hands.Opened<T>);
    });

    /// <summary>Opens a window that no leg has opened.</summary>
    void Visit(WindowBase window)
    {
        Leave();
        if (window.Open())
            Check(window.ObjectName, () => window);
        else
            Faults.Add($"{window.ObjectName} ({window.GetType().Name}) does not open by itself. Add a stop for it in tests/tour.");
    }

    void Check(string name, Func<WindowBase> find)
    {
        // The pointer rests where it lights up nothing.
        Play.MoveTo(Vector2.One);
        Play.Wait(SettlingTime);
        Hands.WaitForCurtain();
        Look(name);
        var shown = find();
        foreach (var window in WindowBase.Opened)
        {
            prices.UnionWith(PriceFaults.List(window));
            if (seen.Add(window) || window == shown)
                Faults.UnionWith(WindowFaults.Find(window.SceneObject));
        }
        OnStop?.Invoke(name, shown);
    }

    void Look(string name)
    {
        Play.Look($"{language}/{name}");
        Pictures.Add(name);
    }

    /// <summary>One broken stop does not hide the faults of the others.</summary>
    void Try(string name, Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            var place = Array.Find(e.StackTrace.Split('\n'), static line => line.Contains(nameof(WindowTour)));
            Faults.Add($"The stop '{name}' failed: {e.Message[..Math.Min(e.Message.Length, 120)]} {place?.Trim()}");
        }
    }
}
