namespace Vantor.Game;

/// <summary>A tap on a market collects its rewards, or else opens its window and, the first time, tells what it earns.</summary>
public class EntityMarketView : SceneComponent, IEntityView, IClickable
{
    [Stored, Description("how its rewards are added")] ProcessMethod method;
    [Stored, Description("how its rewards are shown")] DisplayType display;
    [Stored, Description("the class of its window")] TypeSerialized ui;
    [Stored] StringLocale bubbleTextTag = new();
    [Stored] BubbleDialogShowController bubbleController;
    [Stored, Description("the seconds for which the speech bubble stays")] float bubbleDuration = 3;

    // The tap that ends the repair must not open the window too.
    int repairedAtFrame = -1;

    bool hasToldRewards;
    int soldBefore;

    public event Action OnInit;

    public EntityMarket owner { get; private set; }

    public void Init(EntityBase entity, EntityData entityData)
    {
        owner = entity as EntityMarket;
        if (owner != null)
            OnInit?.Invoke();
    }

    public void OnTap()
    {
        if (owner == null || MarketController.IsBroken(owner) || repairedAtFrame == FrameTime.Count || !owner.GetData<ComponentMapObjectData>().IsClickable
            || !MarketController.OnTap(owner, SceneObject, method, display))
            return;
        soldBefore = owner.soldItems;
        // The window would cover the speech bubble, so that waits until the window has closed.
        if (ui?.Type != null && GUIManager.Instance.GetWindow(ui).Open(owner))
            GUIManager.OnWindowClosed += OnWindowClosed;
        else
            TellRewards();
    }

    protected override void WhenEnabled() => ComponentRepairable.OnRepaired += OnRepaired;

    protected override void WhenDisabled()
    {
        ComponentRepairable.OnRepaired -= OnRepaired;
        GUIManager.OnWindowClosed -= OnWindowClosed;
    }

    void OnWindowClosed(WindowBase window)
    {
        if (window.GetType() != ui.Type)
            return;
        GUIManager.OnWindowClosed -= OnWindowClosed;
        TellRewards();
    }

    /// <summary>Once a visit is enough, and whoever has just sold something knows what the market is good for.</summary>
    void TellRewards()
    {
        if (hasToldRewards || owner.soldItems > soldBefore)
            return;
        hasToldRewards = true;
        bubbleController.Show(owner, bubbleDuration, bubbleTextTag.Text + "\n", owner.rewards, " / " + Language.SecToTime(owner.cycleTime));
    }

    void OnRepaired(EntityBase entity) => repairedAtFrame = FrameTime.Count;
}
