namespace Vantor.Game;

/// <summary>Base of the components that count changes of the inventory while their entity is repaired, and pay a reward for them.</summary>
public abstract class CCGiveItems : CustomComponent, ILegacyCusomComponent
{
    [Stored, Description("what is given each time the goal is reached")]
    List<Item> rewards = [];

    [Stored, Description("how the reward is shown")]
    DisplayType addMethod = DisplayType.Hidden;

    public List<Item> Rewards => rewards;

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
    }

    public override void DeInit()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        base.DeInit();
    }

    /// <summary>Pays the reward and starts again if the goal is reached. What was counted beyond the goal is not carried over.</summary>
    public bool TryOpen()
    {
        if (!SpendEnough())
            return false;
        Flush();
        PlayerItems.Current.AddItems(rewards, null, ProcessMethod.NoCheck, addMethod);
        return true;
    }

    /// <summary>Whether the goal is reached.</summary>
    public abstract bool SpendEnough();

    /// <summary>Sets the counting back to zero.</summary>
    public abstract void Flush();

    public abstract void DeserializeLegacy(string json);

    /// <summary>Counts a change of the inventory. Returns false if it does not count.</summary>
    protected abstract bool Count(ItemData item, double delta);

    void OnItemsUpdate(int id, double delta, SceneObject source)
    {
        // The buildings of a visited friend must not count or pay.
        if (Owner.Player.IsCurrent && Owner.GetData<ComponentRepairableData>() is { IsRepaired: true } && ItemDatabase.Get(id) is var item && item != null && Count(item, delta))
            TryOpen();
    }
}
