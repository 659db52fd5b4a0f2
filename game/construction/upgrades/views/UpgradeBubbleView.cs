namespace Vantor.Game;

/// <summary>The base of views that show a bubble while their entity can be upgraded.</summary>
public abstract class UpgradeBubbleView : SceneComponent, IEntityView
{
    public const string GroupName = "UpgradeBubbleGroup";

    [Stored] bool bubbleEnabled = true;
    [Stored] BubbleType bubbleType = BubbleType.Upgrade;
    [Stored] int upgradeBubblePriority;

    BubbleGroup group;

    protected EntityBase Entity { get; private set; }

    public bool IsReadyForUpgrade
    {
        get;
        set
        {
            field = value;
            var isShown = group != null && !group.IsRemoved;
            if (bubbleEnabled && value && !isShown)
            {
                group = Entity.BubbleNode.GroupAdd(GroupName, upgradeBubblePriority);
                group.AddPrefab(bubbleType).AddOnClick(OpenWindow);
            }
            else if (!value && isShown)
                group.RemoveGroup();
        }
    }

    /// <summary>The sign is grey while the player cannot pay for the upgrade.</summary>
    protected bool CanPay
    {
        set
        {
            if (group != null && group.GetBubble<BubbleIcon>() is { } sign)
                sign.Look = value ? SpriteMode.Normal : SpriteMode.Grayscale;
        }
    }

    public virtual void Init(EntityBase _base, EntityData _data) => Entity = _base;

    public void DeInit(EntityBase _base, EntityData _data) => Unsubscribe();

    protected abstract void OpenWindow();

    protected abstract void Unsubscribe();

    protected override void WhenDestroyed() => Unsubscribe();
}
