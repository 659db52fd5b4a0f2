namespace Vantor.Game;

/// <summary>A character with a wish stands still while the player moves the pointer near it, so that it does not walk away from a slow hand.</summary>
public sealed class StaysForPointer : SceneComponent, IEntityView
{
    /// <summary>For so many seconds after the last movement it still expects a tap.</summary>
    const float Patience = 6;

    EntityNPC npc;
    Unit unit;
    bool isHeld;

    public void Init(EntityBase entity, EntityData data) => (npc, unit) = ((EntityNPC)entity, SceneObject.Get<Unit>());

    protected override void EveryFrame() =>
        Hold(PointerHub.RestingTime < Patience && npc is { HasWish: true, map.IsClickable: true } && PlayerHand.IsNear(Transform));

    protected override void WhenDisabled() => Hold(false);

    void Hold(bool holds)
    {
        if (isHeld != holds)
            unit.IsPaused = isHeld = holds;
    }
}
