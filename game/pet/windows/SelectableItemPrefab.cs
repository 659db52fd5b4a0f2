namespace Vantor.Game;

/// <summary>An item cell that the player can choose.</summary>
public class SelectableItemPrefab : ItemPrefab
{
    public enum ItemMode : byte { Default = 0, Selected = 1 }

    [Stored, Description("played forward when the cell is chosen, and in reverse when another one is")] TweenBase[] tweeners = [];
    [Stored, MayBeLeftOut, Description("its modes are Default and Selected")] ModeSwitcher switcher;

    bool isSelected;

    /// <summary>A cell was tapped.</summary>
    public static event Action<SelectableItemPrefab> OnSelected;

    public bool IsSelected
    {
        get => isSelected;
        set
        {
            var isChanged = value != isSelected;
            isSelected = value;
            switcher.ResetMode();
            switcher.Mode = (int)(value ? ItemMode.Selected : ItemMode.Default);
            if (isChanged)
                Tween(value);
        }
    }

    public void Init(Item item, bool isSelected)
    {
        base.Init(item);
        IsSelected = isSelected;
    }

    public void Tween(bool isSelected)
    {
        foreach (var tweener in tweeners)
            if (isSelected)
            {
                tweener.ResetToBeginning();
                tweener.PlayForward();
            }
            else
            {
                tweener.ResetToEnd();
                tweener.PlayReverse();
            }
    }

    public override void OnPointerClick(PointerEvent eventData)
    {
        if (!Active)
            return;
        base.OnPointerClick(eventData);
        OnSelected?.Invoke(this);
    }
}
