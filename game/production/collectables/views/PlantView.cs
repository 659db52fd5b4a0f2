using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Shows whether a plant grows, bears fruit or is dead.</summary>
public sealed class PlantView : JobQueueView
{
    [Stored, Description("with the modes growing, ripe and tired")]
    ModeSwitcher modes;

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
        modes.SetMode(plant.GotDrop() ? "ripe" : plant.IsDead ? "tired" : "growing");
        if (plant.IsDead && wish != null && plant.BubbleNode is var node && node != null && node.GroupFind(this) == null)
            node.GroupAdd(this, 0).Icon(wish, BubbleType.Animal).AddOnClick(plant.GetData<ComponentMapObjectData>().OnObjectSelect);
    }

    protected override void OnDropUpdate(ComponentJobQueueData queue) => ShowState();

    protected override void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop) => plant.GetData<ComponentMapObjectData>().Pump();

    protected override void WhenDestroyed()
    {
        if (!ReferenceEquals(plant, null))
            plant.OnStateChangedEvent -= OnStateChanged;
        base.WhenDestroyed();
    }

    void OnStateChanged(EntityBase entity, EntityState state) => ShowState();
}
