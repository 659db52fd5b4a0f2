namespace Vantor.SDK;

/// <summary>An item cell on which a check mark pops up when the player has enough: `interface/need-cell`.</summary>
public class MarkedItemPrefab : ItemPrefab
{
    public enum ItemMode : byte
    {
        Marked = 0,
        NotMarked = 1,
    }

    public SceneObject Mark;
    [Description("waits for the delay before it runs")] public Animator Anims;
    [Stored, MayBeLeftOut, Description("its modes are Marked and NotMarked, in this order")] protected ModeSwitcher modes;

    List<TweenBase> tweeners = [];
    Coroutine animationStart;

    public ItemMode Mode
    {
        get => (ItemMode)modes.Mode;
        set => SelectMode((int)value);
    }

    public override void Init(ItemData entryData, double needed, double owned, bool isActive = true, bool useFontColorSettings = true) =>
        Init(entryData, needed, owned, 0, isActive, useFontColorSettings);

    /// <param name="delay">The seconds before the mark appears.</param>
    public void Init(ItemData entryData, double needed, double owned, float delay, bool isActive = true, bool useFontColorSettings = true)
    {
        base.Init(entryData, needed, owned, isActive, useFontColorSettings);
        if (Anims != null)
        {
            this.StopCoroutine(ref animationStart);
            animationStart = this.CallTimeout(() => Anims.Speed = 1, delay);
            Anims.Speed = animationStart == null ? 1 : 0;
        }
        if (needed <= owned)
            ShowMark(delay);
        Mode = needed <= owned ? ItemMode.Marked : ItemMode.NotMarked;
    }

    public virtual void ShowMark(float delay)
    {
        if (Mark != null)
            Mark.SetActive(true);
        foreach (var tweener in tweeners)
        {
            tweener.Delay = delay;
            tweener.ResetToBeginning();
            tweener.PlayForward();
        }
    }

    protected override void HideMarks()
    {
        if (Mark != null)
            Mark.SetActive(false);
        Mode = ItemMode.NotMarked;
    }

    protected void SelectMode(int mode)
    {
        modes.ResetMode();
        modes.Mode = mode;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // The tweens of buttons follow the pointer instead.
        tweeners = SceneObject.GetAllBelow<TweenBase>(true).FindAll(static tweener => tweener.SceneObject.Get<EnhancedButton>() == null);
        foreach (var tweener in tweeners)
            tweener.Method = TweenMethod.Linear;
    }
}
