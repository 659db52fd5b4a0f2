namespace Vantor.SDK;

/// <summary>
/// Watches a tutorial that holds the controls. If the player seems unable to do what its stage waits for, the guard gives the controls
/// back and lets the game save. The hold returns when the next stage begins.
/// </summary>
sealed class HoldGuard
{
    /// <summary>The player is stuck after so many seconds with nothing at all to tap.</summary>
    const int SecondsWithoutTarget = 20;

    /// <summary>The player is also stuck after trying for so long, with so many presses.</summary>
    const int SecondsOfTrying = 30, PressesOfTrying = 15;

    const GameCamera.Restrictions AllTaps = GameCamera.Restrictions.Clicks | GameCamera.Restrictions.UI;

    static readonly UntilStop<HoldGuard> guards = new((_, guard) => guard.Stop());

    readonly TutorialBase root;
    readonly Coroutine routine;
    readonly List<(ITutorialStageController List, GameCamera.Restrictions Restrictions)> lifted = [];
    int seconds, presses;
    bool madeWeak;

    HoldGuard(TutorialBase root)
    {
        this.root = root;
        TutorialStage.OnStageBegin += StageBegun;
        GameCamera.OnPreClick += Pressed;
        Map.IsDragAllowed += RefuseCarrying;
        routine = root.StartCoroutine(Watch());
    }

    public static void Watch(TutorialBase root) => guards[root] ??= new HoldGuard(root);

    void Stop()
    {
        TutorialStage.OnStageBegin -= StageBegun;
        GameCamera.OnPreClick -= Pressed;
        Map.IsDragAllowed -= RefuseCarrying;
        root.StopCoroutine(routine);
    }

    IEnumerator Watch()
    {
        var second = Yield.Seconds(1);
        while (true)
        {
            yield return second;
            seconds++;
            if (lifted.Count == 0 && ((seconds >= SecondsWithoutTarget && HasNothingToTap()) || (seconds >= SecondsOfTrying && presses >= PressesOfTrying)))
                Lift();
            // Whoever may use everything can play on for as long as he likes, and what he earns is kept.
            else if (!madeWeak && (GameCamera.GetRestrictions() & AllTaps) == 0)
                LetSave();
        }
    }

    static bool HasNothingToTap()
    {
        foreach (var allowed in GameCamera.AllowedTotal)
            if (allowed != null && allowed.ActiveInTree)
                return false;
        return (GameCamera.GetRestrictions() & AllTaps) == AllTaps;
    }

    void Lift()
    {
        (seconds, presses) = (0, 0);
        Lift(root);
        foreach (var stage in root.AllStages())
            if (stage is ITutorialStageController list)
                Lift(list);
        if (lifted.Count == 0)
            return;
        EngineLog.Warning($"{root.ObjectName} gives the controls back: the player does not get past step {root.Stages.IndexOf(root.Stage) + 1}", root);
        LetSave();
    }

    void LetSave()
    {
        // A weak quest act would be skipped after a restart, and it does not block saving anyway.
        if (root is Tutorial && !root.IsWeak)
            madeWeak = root.IsWeak = true;
    }

    void SaveOnce()
    {
        var wasWeak = root.IsWeak;
        root.IsWeak = true;
        Player.Current.TrySave(false);
        root.IsWeak = wasWeak;
    }

    void Lift(ITutorialStageController list)
    {
        if (!GameCamera.GotRestictions(list))
            return;
        lifted.Add((list, GameCamera.GetRestrictions(list)));
        GameCamera.Unblock(list);
    }

    void StageBegun(TutorialStage stage)
    {
        if (!ReferenceEquals(stage.Root, root))
            return;
        foreach (var (list, restrictions) in lifted)
            if (list is not TutorialStage { IsPlaying: false })
                GameCamera.Block(list, restrictions);
        if (madeWeak)
        {
            root.IsWeak = false;
            // From here on the lesson blocks saving again, and the last save may be minutes old. What the player is just doing is finished first.
            Delay.Call(SaveOnce);
        }
        lifted.Clear();
        (seconds, presses, madeWeak) = (0, 0, false);
    }

    /// <summary>A slow tap on a target must not lift it, since the lesson has no step for putting it down.</summary>
    static void RefuseCarrying(IMapObject obj, ref bool isAllowed) => isAllowed &= !GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.Clicks);

    /// <summary>While everything can be tapped, the player only does something else first.</summary>
    void Pressed(bool isClicksAllowed)
    {
        if ((GameCamera.GetRestrictions() & AllTaps) != 0)
            presses++;
    }
}
