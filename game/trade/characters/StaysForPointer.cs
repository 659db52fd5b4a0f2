namespace Vantor.Game;

/// <summary>
/// Somebody who can be tapped stands still while the player moves the pointer near, so as not to walk away from a slow hand. Characters without a
/// wish walk on.
/// </summary>
public sealed class StaysForPointer : SceneComponent, IEntityView
{
    /// <summary>For so many seconds after the last movement it still expects a tap.</summary>
    const float Patience = 6;

    EntityBase entity;
    ComponentMapObjectData map;
    Unit unit;
    bool isHeld;

    public void Init(EntityBase entity, EntityData data) =>
        (this.entity, map, unit) = (entity, entity.GetData<ComponentMapObjectData>(), SceneObject.Get<Unit>());

    protected override void EveryFrame() =>
        Hold(PointerHub.RestingTime < Patience && map is { IsClickable: true } && entity is not EntityNPC { HasWish: false } && PlayerHand.IsNear(Transform));

    protected override void WhenDisabled() => Hold(false);

    void Hold(bool holds)
    {
        if (isHeld != holds)
            unit.IsPaused = isHeld = holds;
    }
}
