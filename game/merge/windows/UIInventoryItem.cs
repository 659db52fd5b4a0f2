/*
 * Shows one piece or a free place, filled in through Init. The button handlers are added once, at
 * creation, and read the fields when tapped, so a later Init changes what they act on without
 * adding them again.
 */
namespace Vantor.Game;

/// <summary>One place of the inventory window.</summary>
public class UIInventoryItem : GUIItem
{
    [Stored] Image icon;
    [Stored] Button elementButton;
    [Stored, MayBeLeftOut] Button infoButton;
    [Stored, MayBeLeftOut, Description("mode 1 for a piece beyond the inventory's size")] ModeSwitcher slotAvailable;

    Action<UIInventoryItem> _onClickAction;
    IBoard _board;

    /// <summary>Null in a free place.</summary>
    public IElement Element { get; private set; }

    /// <summary>
    /// A null element also drops the click action, so a tap on a free place does nothing.
    /// </summary>
    public void Init(IBoard board, IElement element, bool showInfoButton, Action<UIInventoryItem> onClickAction, bool isOutIfCapacity)
    {
        (_board, Element, _onClickAction) = (board, element, element == null ? null : onClickAction);
        icon.SceneObject.SetActive(element != null);
        if (element != null)
            icon.Sprite = element.Data.EntryIcon;
        infoButton.SceneObject.SetActive(showInfoButton);
        slotAvailable.Mode = isOutIfCapacity ? 1 : 0;
        Init();
    }

    public override void Deinit()
    {
        (Element, _onClickAction) = (null, null);
        base.Deinit();
    }

    protected override void WhenCreated()
    {
        elementButton.Clicks.Add(() => _onClickAction?.Invoke(this));
        infoButton.Clicks.Add(() => MergeItemHintWindow.Show(_board, Element.Data));
    }
}
