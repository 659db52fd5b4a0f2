namespace Vantor.SDK;

/// <summary>A lesson in a scene. It starts by itself after the profile has loaded, counts its plays, and blocks saving unless it is weak.</summary>
public class Tutorial : TutorialBase
{
    public enum AutoStartType
    {
        /// <summary>Only code or another tutorial starts it.</summary>
        None = 0,
        EveryTime = 1,
        Once = 2,
    }

    /// <summary>The enabled tutorials.</summary>
    public static readonly List<Tutorial> Existing = [];

    [Description("the key of its play count in the saved game; without one the count is not saved")]
    public string SavegameKey = "";

    [Description("whether it starts by itself after the profile has loaded")]
    public AutoStartType AutoStart;

    /// <summary>Raised with the save key.</summary>
    public static event Action<string> OnGlobalTutorialBegin, OnGlobalTutorialEnd;

    /// <summary>While a tutorial is weak, its play count does not include the present run.</summary>
    public override bool IsWeak
    {
        set
        {
            if (value != isWeak && Tutorials.IsPlaying(this))
                Tutorials.PlayeCountSet(this, Tutorials.PlayCount(this) + (value ? -1 : 1));
            isWeak = value;
        }
    }

    /// <summary>
    /// The tutorial in the scene that a reference stands for. One file can name another only as a template, whose copy has the same
    /// save key. Returns null if there is none.
    /// </summary>
    public static Tutorial InScene(Tutorial tutorial) => tutorial == null || tutorial.IsActiveAndEnabled ? tutorial
        : Existing.Find(copy => copy.SavegameKey == tutorial.SavegameKey && copy.ObjectName == tutorial.ObjectName);

    public override bool IsPlaying() => isPlaying || Tutorials.IsPlaying(this);

    /// <summary>Applies the start mode now.</summary>
    public void TryBegin()
    {
        if (!IsPlaying())
            OnLoad(Player.Current, false);
    }

    public void OnLoad(Player player, bool isFirstLoad)
    {
        if (player != Player.Current || !IsActiveAndEnabled || IsPlaying())
            return;
        if (AutoStart == AutoStartType.EveryTime || (AutoStart == AutoStartType.Once && Tutorials.PlayCount(this) == 0))
            Begin();
    }

    protected override void OnBegin()
    {
        // Nested lists pass over completed stages, and an earlier run may have been cut off by a profile load.
        StageLists.ResetFrom(Stages, 0);
        base.OnBegin();
        OnGlobalTutorialBegin?.Invoke(SavegameKey);
        Tutorials.Begin(this);
    }

    protected override void OnStop()
    {
        try
        {
            base.OnStop();
            OnGlobalTutorialEnd?.Invoke(SavegameKey);
        }
        finally
        {
            Tutorials.Stop(this);
        }
    }

    protected override void WhenEnabled()
    {
        Player.OnAfterLoaded += OnLoad;
        Existing.Add(this);
        base.WhenEnabled();
    }

    protected override void WhenDisabled()
    {
        Player.OnAfterLoaded -= OnLoad;
        Existing.Remove(this);
        Tutorials.CutOff(this);
    }
}
