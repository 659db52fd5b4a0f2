/*
 * Shows the quests of the player's building while the window is open. TryOpen finds the entity and
 * refuses a ruin, so OnOpen, OnClose and the drawing methods can rely on the field. A new pack or
 * a general update leads to Redraw, which sorts and rebuilds the list, while a completed target
 * only refreshes the entries where they stand. Both paths end in ShowProgress.
 */
namespace Vantor.Game;

/// <summary>Lists the day's targets, those that can be completed first.</summary>
public class UIDailyTargets : WindowBase, IViewModel
{
    [Stored] UIValueSlider progress;
    [Stored] Text timeText;
    [Stored, MayBeLeftOut, Description("is grey until all targets are complete")] Image presentIcon;
    [Stored, MayBeLeftOut, Description("its flag `completed` is set when all are")] Animator animator;
    [Stored, Description("a list of UIDailyTargetItem")] GUIList targets;
    [Stored, Description("may be left out")] ScrollView scroll;
    [Stored, MayBeLeftOut, Description("shown in place of the time and the progress while nothing can be asked for")] SceneObject emptyHint;
    [Stored, Description("what is hidden then")] SceneObject[] hiddenWhenEmpty = [];

    EntityDailyTargets entityDailyTargets;

    public BDString TimerText { get; } = new();

    /// <summary>True when no target is open.</summary>
    public BDBool WindowMode { get; } = new();

    /// <summary>Shows the building on the map while it is a ruin.</summary>
    public override void _OpenFromUI()
    {
        var table = EntityDailyTargets.Current;
        // Open is tried in the middle of the test, so a window that opens ends the method here.
        // Only a ruin gets past it: an unlocked building whose window did not open leaves the
        // camera alone.
        if (table == null || Open() || table.IsUnlocked)
            return;
        GUIManager.Instance.CloseAllWindows(false);
        GameCamera.Instance.ShowObject(table, null, true, Vector3.Zero, true);
    }

    /// <summary>Leaves for the board on which the pieces are made.</summary>
    public void GoToBoard()
    {
        Close();
        if (!GUIManager.IsWindowOpened<UIMerge>())
            UIMerge.Visit(entityDailyTargets.Board?.ParentContext);
    }

    public override void OnOpen()
    {
        Clocks.OnTick += OnTick;
        entityDailyTargets.OnTargetUpdate += Redraw;
        entityDailyTargets.OnTargetsRefreshed += Redraw;
        entityDailyTargets.OnTargetComplete += OnTargetComplete;
        entityDailyTargets.OnThisEntityDestroy += Close;
        Redraw();
        OnTick();
        if (scroll != null)
            scroll.Content.AnchoredPosition = scroll.Content.AnchoredPosition with { Y = 0 };
    }

    public override void OnClose()
    {
        Clocks.OnTick -= OnTick;
        entityDailyTargets.OnTargetUpdate -= Redraw;
        entityDailyTargets.OnTargetsRefreshed -= Redraw;
        entityDailyTargets.OnTargetComplete -= OnTargetComplete;
        entityDailyTargets.OnThisEntityDestroy -= Close;
    }

    protected override bool TryOpen()
    {
        entityDailyTargets = EntityDailyTargets.Current;
        return entityDailyTargets != null && entityDailyTargets.IsUnlocked;
    }

    protected override void WhenDestroyed()
    {
        // A window destroyed while open must still let go of the clock and the entity, which would
        // otherwise go on calling it.
        if (IsOpened)
            OnClose();
        base.WhenDestroyed();
    }

    void OnTick() => timeText.text = TimerText.Value = Language.SecToTime(entityDailyTargets.LeftTime);

    // The entries keep their places, so that the next tap hits what the player aimed at.
    void OnTargetComplete(QuestInfo quest)
    {
        foreach (UIDailyTargetItem entry in targets)
            entry.Refresh();
        ShowProgress(false);
    }

    void Redraw()
    {
        // Rank 0 can be completed, 1 still lacks pieces, 2 is complete. The sort is stable, so
        // equal ranks keep the pack's order: 1, 0, 2, 0 becomes 0, 0, 1, 2.
        int RankOf(QuestInfo quest) => quest.IsComplete ? 2 : entityDailyTargets.QuestCanBeCompleted(quest) ? 0 : 1;
        // A copy is sorted, since Quests hands out the entity's own list, whose order is also the
        // saved one.
        List<QuestInfo> sorted = [.. entityDailyTargets.Quests];
        sorted.StableSort((a, b) => RankOf(a).CompareTo(RankOf(b)));
        targets.Clear();
        for (var i = 0; i < sorted.Count; i++)
            targets.GetItem<UIDailyTargetItem>(i).Init(sorted[i], entityDailyTargets);
        ShowProgress(true);
    }

    void ShowProgress(bool isInstant)
    {
        var quests = entityDailyTargets.Quests;
        emptyHint.SetActive(quests.Count == 0);
        foreach (var part in hiddenWhenEmpty)
            part.SetActive(quests.Count > 0);
        // HasOpenTargets is false for an empty pack too, so the count is tested as well; otherwise
        // no targets would look like all done.
        var isAllDone = quests.Count > 0 && !entityDailyTargets.HasOpenTargets;
        progress.Set(quests.FindAll(static quest => quest.IsComplete).Count, quests.Count, isInstant);
        WindowMode.Value = isAllDone;
        presentIcon.Material = Materials.Get(isAllDone ? MaterialType.UINormal : MaterialType.Grayscale);
        animator.SetBool("completed", isAllDone);
    }
}
