/*
 * Derives everything from the remaining lives: Stage is the number of steps done, and it picks the
 * tool from ClearSteps and the look from the view's ModeSwitcher. Collect in the base class takes
 * the tool first and then calls CollectLivesChange, so the payment belongs to the step being done.
 * AdvanceStage brings the look up to date, and removes the object when it is called again after
 * the last look.
 */
namespace Vantor.Game;

/// <summary>An obstacle that is cleared in steps, each with a tool of its own. Its view needs a mode for each step, and one more.</summary>
public class EntityComplexCollectable : EntityCollectable, IEntityHidden
{
    public ClearStep[] ClearSteps = [];

    [Description("the look changes as soon as a step is done, without waiting for AdvanceStage")]
    public bool AutoAdvanceStages = true;

    [Stored, Description("it begins without a view")]
    bool isForcedHidden;

    [Stored, Description("how many of its tool a step takes")]
    double itemCount = 1;

    [Stored, Description("what each step gives")]
    Item[] drop = [];

    ModeSwitcher liveModes;

    public override Item Price => ItemRequiredID < 0 ? null : new Item(ItemRequiredID, 1);
    /// <summary>
    /// Past the last step, or for a step without tools, this is -1, which makes Price null.
    /// </summary>
    public override int ItemRequiredID => Stage < ClearSteps.Length && ClearSteps[Stage].ItemRequired is [var first, ..] ? first : -1;
    public override double ItemCount => itemCount;
    public override Item[] Drop => drop;
    public override byte LivesMax => (byte)ClearSteps.Length;
    public override bool UseItem => Stage < ClearSteps.Length && ClearSteps[Stage].ItemRequired.Length > 0;

    public bool IsForcedHidden
    {
        get => CurrentEntityState == EntityState.BROKEN;
        set
        {
            if (value == IsForcedHidden)
                return;
            // The state doubles as the hidden flag and must change before the view calls, since
            // ViewObjectInstantiate reads it to decide whether there is a view.
            CurrentEntityState = value ? EntityState.BROKEN : EntityState.NONE;
            if (value)
                ViewObjectDestroy();
            else
                ViewObjectCreate();
        }
    }

    /// <summary>
    /// With three steps, 3 lives give stage 0 and 0 lives give stage 3, one past the last step.
    /// SetLives accepts more lives than there are steps, hence the floor at 0.
    /// </summary>
    int Stage => Math.Max(LivesMax - Lives, 0);

    public override void Init()
    {
        IsForcedHidden = isForcedHidden;
        base.Init();
        map.IsDraggable = false;
    }

    /// <summary>UPGRADE takes a life and BUILD refreshes the look. Neither becomes its state.</summary>
    public override EntityState OnStateChanged(EntityState state)
    {
        if (state is not (EntityState.UPGRADE or EntityState.BUILD))
            return state;
        // The override would advance the look itself when AutoAdvanceStages is set. The call below
        // would then find the last look in place and destroy the object at once.
        if (state == EntityState.UPGRADE)
            base.CollectLivesChange();
        AdvanceStage();
        return CurrentEntityState;
    }

    public override SceneObject ViewObjectInstantiate(EntityData data) => IsForcedHidden ? null : base.ViewObjectInstantiate(data);

    public override void OnViewEnable()
    {
        liveModes = GetViewComponentInChildren<ModeSwitcher>();
        AdvanceStage();
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        // Until OnViewEnable finds the next switcher, AdvanceStage does nothing.
        liveModes = null;
    }

    public override void CollectLivesChange()
    {
        base.CollectLivesChange();
        if (AutoAdvanceStages)
            AdvanceStage();
    }

    /// <summary>Shows the look of the present step. When the last look is shown already, the object goes.</summary>
    public void AdvanceStage()
    {
        if (liveModes == null)
            return;
        if (liveModes.Mode == Stage && Lives == 0)
            DestroySelf();
        liveModes.Mode = Stage;
    }

    public class ClearStep
    {
        [Id(typeof(ItemDatabase)), Description("the tool; only the first counts, and without any the step is free")]
        public int[] ItemRequired = [];
    }
}
