namespace Vantor.Game;

/// <summary>Shows a bubble over a yard while any of its animals has a product waiting.</summary>
public class YardBubbleCreator : SceneComponent, IEntityView
{
    [Stored] Sprite sprite;
    [Stored] BubbleType bubbleType = BubbleType.Drop;
    [Stored] int dropBubblePriority = -1;

    readonly ReadyBubble bubble = new();
    EntityYard owner;

    public void Init(EntityBase _base, EntityData _data)
    {
        Unsubscribe();
        owner = _base as EntityYard;
        if (owner == null)
            return;
        EntityYard.OnStart += ValidateBubbles;
        EntityYard.OnIdle += ValidateBubbles;
        EntityYard.OnAnyReady += ValidateBubbles;
        EntityYard.OnReady += ValidateBubblesDelay;
        EntityYard.OnCollect += ValidateBubblesDelay;
        ValidateBubbles(owner);
    }

    public void ValidateBubbles(EntityYard house)
    {
        if (this == null || owner == null || house != owner || !owner.Player.IsCurrent)
            return;
        if (owner.IsAnyReady())
            bubble.Show(owner, sprite, bubbleType, dropBubblePriority);
        else
            bubble.Remove();
    }

    public void ValidateBubblesDelay(EntityYard house) => Delay.Call(() => ValidateBubbles(house));

    protected override void WhenDestroyed() => Unsubscribe();

    void Unsubscribe()
    {
        EntityYard.OnStart -= ValidateBubbles;
        EntityYard.OnIdle -= ValidateBubbles;
        EntityYard.OnAnyReady -= ValidateBubbles;
        EntityYard.OnReady -= ValidateBubblesDelay;
        EntityYard.OnCollect -= ValidateBubblesDelay;
    }
}
