namespace Vantor.Game;

/// <summary>Shows whether a plant is dead, and what it wishes for then. <see cref="ItemTableAnimated"/> shows its growth and its fruit.</summary>
public sealed class PlantView : JobQueueView
{
    // In world units. One plant asks for all dead ones this close to it, or an old orchard would hide behind its bubbles.
    const float Neighbourhood = 7;

    static readonly List<PlantView> dead = [];

    [Stored, Description("its parameter dead is set")]
    Animator animator;

    [Stored, Description("what a dead plant wishes for in its bubble; left out, it has no bubble")]
    Sprite wish;

    EntityPlant plant;

    public override void Init(EntityBase entity, EntityData entityData)
    {
        plant = entity as EntityPlant;
        if (plant == null)
            return;
        plant.OnStateChangedEvent += OnStateChanged;
        base.Init(entity, entityData);
    }

    protected override void ShowState()
    {
        animator.SetBool("dead", plant.IsDead);
        if (plant.IsDead && wish != null && !dead.Contains(this))
        {
            dead.Add(this);
            Ask();
        }
    }

    protected override void OnDropUpdate(ComponentJobQueueData queue) => ShowState();

    protected override void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop) => plant.GetData<ComponentMapObjectData>().Pump();

    protected override void WhenDestroyed()
    {
        if (!ReferenceEquals(plant, null))
            plant.OnStateChangedEvent -= OnStateChanged;
        if (dead.Remove(this) && dead.Count > 0)
            Delay.Call(AskAll);
        base.WhenDestroyed();
    }

    static void AskAll()
    {
        foreach (var view in dead)
            view.Ask();
    }

    void Ask()
    {
        foreach (var view in dead)
            if (view.Asks && Vector3.DistanceSquared(view.Transform.Position, Transform.Position) < Neighbourhood * Neighbourhood)
                return;
        if (plant.BubbleNode is var node && node != null)
            node.GroupAdd(this, 0).Icon(wish, BubbleType.Animal).AddOnClick(plant.GetData<ComponentMapObjectData>().OnObjectSelect);
    }

    bool Asks => plant.BubbleNode is var node && node != null && node.GroupFind(this) != null;

    void OnStateChanged(EntityBase entity, EntityState state) => ShowState();
}
