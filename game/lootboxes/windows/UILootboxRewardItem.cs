namespace Vantor.Game;

/// <summary>A cell of <see cref="UILootboxReward"/>. Its animation calls <see cref="AnimationFinish"/> at its end.</summary>
public class UILootboxRewardItem : GUIItem, IBindableViewModel<IItem>, IBindingAnimated
{
    const float OriginShare = 0.25f;

    IItem dataContext;
    Vector3? layoutPosition;

    public BDItem Item { get; } = new(new Item(0, 1));

    /// <summary>The name of the item's rarity, unless the caller has named a mode.</summary>
    public BDString Mode { get; } = new() { Value = "CollectionItemsCommon" };

    public BDBool AnimationFinished { get; } = new();

    public IItem DataContext
    {
        get => dataContext;
        set
        {
            if (value != null)
                Init(value, null);
        }
    }

    public virtual void Init(IItem item, string mode)
    {
        layoutPosition = null;
        Init();
        dataContext = item;
        AnimationFinished.Value = false;
        Item.Value = item;
        Mode.Value = mode ?? item.Data.Rarity.RarityName;
    }

    /// <summary>Moves the cell towards the middle of its list, and tilts it towards its place.</summary>
    public void SetPositionToOrigin()
    {
        var place = GUIManager.Camera.WorldToScreen(Transform.Position);
        layoutPosition = Transform.LocalPosition;
        Transform.LocalPosition *= OriginShare;
        var origin = GUIManager.Camera.WorldToScreen(Transform.Position);
        var angle = MathF.Atan2(-(place.X - origin.X) / 2, place.Y);
        Transform.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
    }

    public void SetPositionToLayout()
    {
        if (layoutPosition is not { } position)
            return;
        Transform.LocalPosition = position;
        Transform.LocalRotation = Quaternion.Identity;
    }

    public void AnimationFinish() => AnimationFinished.Value = true;
}
