namespace Vantor.SDK;

/// <summary>Knows which tutorials run, counts their plays in the profile, and blocks saving while one runs that is not weak.</summary>
public class Tutorials : PlayerStored<Tutorials>
{
    public new const string NameShort = "tut", NameFull = "Tutorials";

    /// <summary>The running tutorials, in the order in which they began.</summary>
    public static readonly List<Tutorial> ActiveTutorials = [];

    static bool executeEvents = true;

    readonly Dictionary<string, int> playCount = [];

    static Tutorials() => Player.CanSave += PlayerOnCanSave;

    /// <summary>Raised with the play count, which includes this run.</summary>
    public static event Action<Tutorial, int> OnBegin, OnEnd;

    /// <summary>Raised every frame, for the stages that asked for it.</summary>
    public static event Action OnUpdate;

    public static bool IsPlaying(Tutorial tutorial) => ActiveTutorials.Contains(tutorial);

    /// <summary>How often it was started.</summary>
    public static int PlayCount(Tutorial tutorial) => tutorial == null || Current == null ? 0 : Current.playCount.GetValueOrDefault(tutorial.SavegameKey);

    public static void PlayeCountSet(Tutorial tutorial, int count)
    {
        if (Current != null)
            Current.playCount[tutorial.SavegameKey] = count;
    }

    public static void Begin(Tutorial tutorial)
    {
        ActiveTutorials.Add(tutorial);
        var count = PlayCount(tutorial) + 1;
        PlayeCountSet(tutorial, count);
        OnBegin?.Invoke(tutorial, count);
    }

    public static void Stop(Tutorial tutorial)
    {
        ActiveTutorials.Remove(tutorial);
        if (executeEvents)
            OnEnd?.Invoke(tutorial, PlayCount(tutorial));
    }

    public static string PlayerOnCanSave(ref bool canSave)
    {
        var blockers = ActiveTutorials.FindAll(tutorial => tutorial != null && !tutorial.IsWeak).ConvertAll(tutorial => tutorial.ObjectName);
        if (blockers.Count == 0)
            return null;
        canSave = false;
        blockers.Reverse();
        return "TutorialsBlocked: " + string.Join(", ", blockers);
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject();
        foreach (var (key, count) in playCount)
            if (key.Length > 0 && count > 0)
                data[key] = count;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        playCount.Clear();
        foreach (var (key, _) in data ?? [])
            playCount[key] = data.Get(key, 0);
    }

    public override void Unload()
    {
        if (!Player.IsCurrent)
            return;
        StopAll(tutorial => tutorial.Stop());
        ActiveTutorials.Clear();
    }

    /// <summary>Stops a tutorial without <see cref="OnEnd"/>. A run that was still weak is not counted, so the player will get it again.</summary>
    internal static void CutOff(Tutorial tutorial)
    {
        if (!tutorial.IsPlaying())
            return;
        var (count, before) = (PlayCount(tutorial), executeEvents);
        executeEvents = false;
        try
        {
            tutorial.Stop();
        }
        finally
        {
            executeEvents = before;
        }
        PlayeCountSet(tutorial, count);
    }

    protected override void WhenCreated() => Player.OnBeforeLoad += CancelingPlaying;

    protected override void EveryFrame()
    {
        if (OnUpdate != null && Player.IsCurrent)
            OnUpdate();
    }

    protected override void WhenDestroyed()
    {
        Player.OnBeforeLoad -= CancelingPlaying;
        base.WhenDestroyed();
    }

    void CancelingPlaying(Player player, bool isFirstLoad)
    {
        if (!isFirstLoad || !player.IsCurrent)
            StopAll(CutOff);
    }

    static void StopAll(Action<Tutorial> stop)
    {
        // A tutorial may start another one when it stops, which is then stopped too.
        var stopped = new HashSet<Tutorial>();
        while (ActiveTutorials.FindLast(tutorial => tutorial != null && !stopped.Contains(tutorial)) is { } last)
        {
            stopped.Add(last);
            stop(last);
        }
    }
}
