namespace Vantor.Game;

/// <summary>A character with a wish stands still for a while when the pointer comes near, so that it does not walk away from a slow hand.</summary>
public sealed class StaysForPointer : SceneComponent, IEntityView
{
    const float LongestStay = 6;

    EntityNPC npc;
    Unit unit;
    float stayed;
    bool isHeld;

    public void Init(EntityBase entity, EntityData data) => (npc, unit) = ((EntityNPC)entity, SceneObject.Get<Unit>());

    protected override void EveryFrame()
    {
        var isNear = npc is { HasWish: true, map.IsClickable: true } && PlayerHand.IsNear(Transform);
        stayed = isNear ? stayed + FrameTime.Delta : 0;
        Hold(isNear && stayed < LongestStay);
    }

    protected override void WhenDisabled() => Hold(false);

    void Hold(bool holds)
    {
        if (isHeld != holds)
            unit.IsPaused = isHeld = holds;
    }
}
